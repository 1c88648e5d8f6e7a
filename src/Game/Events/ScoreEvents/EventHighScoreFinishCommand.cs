namespace Studio.Game;

/// <summary>Closes a match of a high-score event.</summary>
public sealed partial class EventHighScoreFinishCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(long eventId, int score) => new() { EventHighScoreFinish = new() { EventId = eventId, Score = score } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        ScoreEventKind.HighScore.Finish(player);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
