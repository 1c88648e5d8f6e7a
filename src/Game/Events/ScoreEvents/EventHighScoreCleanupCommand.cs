/*
 * Deletes the given event ids from the player's high-score states. An id without a state changes
 * nothing, so the command can run again with the same list.
 */
namespace Studio.Game;

/// <summary>Removes high-score events that the services no longer know.</summary>
public sealed partial class EventHighScoreCleanupCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(IEnumerable<long> eventIds) => new() { EventHighScoreCleanup = new() { EventIds = { eventIds } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        foreach (long id in EventIds)
        {
            player.EventHighScoreStates.Remove(id);
        }

        return PlayerCommandResult.OK();
    }
}
