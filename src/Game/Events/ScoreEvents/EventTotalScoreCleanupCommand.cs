namespace Studio.Game;

/// <summary>Forgets total-score events that nobody knows any more.</summary>
public sealed partial class EventTotalScoreCleanupCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(IEnumerable<long> eventIds) => new() { EventTotalScoreCleanup = new() { EventIds = { eventIds } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        foreach (long id in EventIds)
        {
            player.EventTotalScoreStates.Remove(id);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
