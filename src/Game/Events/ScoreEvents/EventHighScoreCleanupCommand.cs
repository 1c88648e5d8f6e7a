namespace Studio.Game;

/// <summary>Forgets high-score events that nobody knows any more.</summary>
public sealed partial class EventHighScoreCleanupCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(IEnumerable<long> eventIds) => new() { EventHighScoreCleanup = new() { EventIds = { eventIds } } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        foreach (long id in EventIds)
        {
            player.EventHighScoreStates.Remove(id);
        }

        return Task.FromResult(PlayerCommandResult.OK());
    }
}
