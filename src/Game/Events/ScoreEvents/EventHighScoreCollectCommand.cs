namespace Studio.Game;

/// <summary>Gives the player what the place in a high-score event has won, and settles the event.</summary>
public sealed partial class EventHighScoreCollectCommand : IPlayerCommand, ICommandFinal
{
    /// <param name="eventId">The event.</param>
    /// <param name="rank">The place, counted from 1; -1 for none.</param>
    public static PlayerCommand Create(long eventId, int rank) => new() { EventHighScoreCollect = new() { EventId = eventId, Rank = rank } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        Task.FromResult(ScoreEventKind.HighScore.Collect(player, player.EventHighScoreStates, EventId, Rank, containingCommand.CommandTime));
}
