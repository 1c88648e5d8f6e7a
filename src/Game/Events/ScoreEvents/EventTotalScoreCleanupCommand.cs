namespace Studio.Game;

/// <summary>Forgets total-score events that nobody knows any more.</summary>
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
