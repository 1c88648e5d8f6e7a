namespace Studio.Game;

/// <summary>Notes that a world is built, and rewards it, once.</summary>
public sealed partial class DecorationWorldCompletedCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<DecorationWorldCompletedCommand>();

    public static PlayerCommand Create(int taskWorldEtid) => new() { DecorationWorldCompleted = new() { TaskWorldEtid = taskWorldEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing DecorationWorldCompleted command.");
        if (!DecorationWorlds.IsRewardDue(TaskWorldEtid))
        {
            return Task.FromResult(PlayerCommandResult.OK());
        }

        player.CompletedDecorationWorlds.Add(TaskWorldEtid);
        var rewards = player.Tuning.DecorationWorldSequence.FirstOrDefault(world => world.TaskWorldEtid == TaskWorldEtid)?.CompletionRewards ?? [];
        return Task.FromResult(PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(rewards, player, containingCommand.CommandTime, new GrantContext(GrantContextType.Decoration)).AllGrants));
    }
}
