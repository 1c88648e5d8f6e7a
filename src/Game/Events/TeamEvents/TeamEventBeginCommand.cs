/*
 * Adds a state holding only the event's id to the player's TeamEventStates, from which
 * TeamEventCleanupCommand removes it by id.
 */
namespace Studio.Game;

/// <summary>Records that the player has scored in a team event.</summary>
public sealed partial class TeamEventBeginCommand : ISimpleCommand
{
    public static PlayerCommand Create(long eventId) => new() { TeamEventBegin = new() { EventId = eventId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        // Repeating the command keeps the existing state and still returns OK.
        if (!player.TeamEventStates.ContainsKey(EventId))
        {
            player.TeamEventStates.Add(EventId, new() { EventId = EventId });
        }

        return PlayerCommandResult.OK();
    }
}
