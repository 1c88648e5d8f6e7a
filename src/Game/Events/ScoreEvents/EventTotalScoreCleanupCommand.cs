/*
 * Deletes the given event ids from the player's total-score states. An id without a state changes
 * nothing, so the command can run again with the same list.
 */
namespace Studio.Game;

/// <summary>Removes total-score events that the services no longer know.</summary>
public sealed partial class EventTotalScoreCleanupCommand : ISimpleCommand, ICommandFinal
{
    public static PlayerCommand Create(IEnumerable<long> eventIds) => new() { EventTotalScoreCleanup = new() { EventIds = { eventIds } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        foreach (long id in EventIds)
        {
            player.EventTotalScoreStates.Remove(id);
        }

        return PlayerCommandResult.OK();
    }
}
