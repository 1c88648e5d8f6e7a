/*
 * Turns a fully built world into a completed one: Run checks that the reward is due, records the
 * world as completed and returns the grants. A repeated or early command returns OK without
 * grants, because IsRewardDue is false once the world is recorded or while pieces are missing.
 */
namespace Studio.Game;

/// <summary>Marks a world as completed and grants its reward, once.</summary>
public sealed partial class DecorationWorldCompletedCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<DecorationWorldCompletedCommand>();

    public static PlayerCommand Create(int taskWorldEtid) => new() { DecorationWorldCompleted = new() { TaskWorldEtid = taskWorldEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing DecorationWorldCompleted command.");
        if (!DecorationWorlds.IsRewardDue(TaskWorldEtid))
        {
            return PlayerCommandResult.OK();
        }

        player.CompletedDecorationWorlds.Add(TaskWorldEtid);
        // A world that isn't in the sequence is still recorded as completed, but grants nothing.
        var rewards = player.Tuning.DecorationWorldSequence.FirstOrDefault(world => world.TaskWorldEtid == TaskWorldEtid)?.CompletionRewards ?? [];
        return PlayerCommandResult.OK(
            ServiceLocator.Grants.ProcessGrants(rewards, player, now, new GrantContext(GrantContextType.Decoration)).AllGrants);
    }
}
