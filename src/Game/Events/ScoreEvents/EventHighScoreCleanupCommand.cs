namespace Studio.Game;

/// <summary>Forgets high-score events that nobody knows any more.</summary>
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
