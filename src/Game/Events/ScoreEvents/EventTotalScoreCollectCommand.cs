namespace Studio.Game;

/// <summary>Gives the player what the place in a total-score event has won, and settles the event.</summary>
public sealed partial class EventTotalScoreCollectCommand : IPlayerCommand, ICommandFinal
{
    /// <param name="eventId">The event.</param>
    /// <param name="rank">The place, counted from 1; -1 for none.</param>
    public static PlayerCommand Create(long eventId, int rank) => new() { EventTotalScoreCollect = new() { EventId = eventId, Rank = rank } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(ScoreEventKind.TotalScore.Collect(player, player.EventTotalScoreStates, EventId, Rank, containingCommand.CommandTime));
}
