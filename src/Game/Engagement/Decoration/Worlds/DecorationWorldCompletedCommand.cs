/*
 * Records a finished world in the player's data and pays its completion rewards from the tuning.
 */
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
        var result = PlayerCommandResult.OK();
        // A reward that isn't due still answers OK, only without grants, so sending the command
        // again is no error.
        if (!DecorationWorlds.IsRewardDue(TaskWorldEtid))
        {
            return Task.FromResult(result);
        }

        // Recorded before the tuning is searched: a world that is missing from the sequence counts
        // as completed but brings no grants.
        player.CompletedDecorationWorlds.Add(TaskWorldEtid);
        if (player.Tuning.DecorationWorldSequence.FirstOrDefault(world => world.TaskWorldEtid == TaskWorldEtid) is { } world)
        {
            // The grants travel back in the result, where the sender can read what was given.
            result = PlayerCommandResult.OK(
                ServiceLocator.Grants.ProcessGrants(world.CompletionRewards, player, GameTime.Now, new GrantContext(GrantContextType.Decoration)).AllGrants);
        }

        return Task.FromResult(result);
    }
}
