namespace Studio.Game;

/// <summary>Forgets team events that are over and paid, or that nobody knows any more.</summary>
public sealed partial class TeamEventCleanupCommand : ISimpleCommand
{
    public static PlayerCommand Create(params IEnumerable<long> eventIds) => new() { TeamEventCleanup = new() { EventIds = { eventIds } } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        foreach (long id in EventIds)
        {
            player.TeamEventStates.Remove(id);
        }

        return PlayerCommandResult.OK();
    }
}
