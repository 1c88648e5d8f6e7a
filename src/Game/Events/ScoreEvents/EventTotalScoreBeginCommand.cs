namespace Studio.Game;

/// <summary>Enters a total-score event, and pays for it.</summary>
public sealed partial class EventTotalScoreBeginCommand : IPlayerCommand, ICommandFinal
{
    /// <param name="eventId">The event.</param>
    /// <param name="isRv">A video has paid for it.</param>
    public static PlayerCommand Create(long eventId, bool isRv) => new() { EventTotalScoreBegin = new() { EventId = eventId, IsRv = isRv } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(ScoreEventKind.TotalScore.Enter(player, player.EventTotalScoreStates, EventId, IsRv, containingCommand.CommandTime));
}
