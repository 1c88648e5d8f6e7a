namespace Studio.Game;

/// <summary>Removes team events that are settled, or that the services no longer know.</summary>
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
