namespace Studio.Game;

/// <summary>Enters a high-score event, and pays for it.</summary>
public sealed partial class EventHighScoreBeginCommand : IPlayerCommand, ICommandFinal
{
    /// <param name="eventId">The event.</param>
    /// <param name="isRv">A video has paid for it.</param>
    public static PlayerCommand Create(long eventId, bool isRv) => new() { EventHighScoreBegin = new() { EventId = eventId, IsRv = isRv } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(ScoreEventKind.HighScore.Enter(player, player.EventHighScoreStates, EventId, IsRv, containingCommand.CommandTime));
}
