/*
 * Records the world's id for the player, then looks for that id in the player's decoration
 * sequence and grants the completion rewards found there. The grants travel back in the command's
 * result, so the caller can see what was given.
 */
namespace Studio.Game;

/// <summary>Notes that a world is decorated, and rewards it.</summary>
public sealed partial class DecorationWorldCompletedCommand : IPlayerCommand
{
    private static readonly Logger _log = Logger.For<DecorationWorldCompletedCommand>();

    public static PlayerCommand Create(int taskWorldEtid) => new() { DecorationWorldCompleted = new() { TaskWorldEtid = taskWorldEtid } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        _log.Info("Executing DecorationWorldCompleted command.");
        player.CompletedDecorationWorlds.Add(TaskWorldEtid);
        // This plain success stands when the sequence has no such world: the id is recorded, but
        // nothing is granted.
        var result = PlayerCommandResult.OK();
        foreach (var world in player.Tuning.DecorationWorldSequence.Where(world => world.TaskWorldEtid == TaskWorldEtid))
        {
            result = PlayerCommandResult.OK(
                ServiceLocator.Grants.ProcessGrants(world.CompletionRewards, player, GameTime.Now, new GrantContext(GrantContextType.Decoration)).AllGrants);
        }

        return Task.FromResult(result);
    }
}
