namespace Studio.Game;

/// <summary>Closes a match of a total-score event.</summary>
public sealed partial class EventTotalScoreFinishCommand : IPlayerCommand, ICommandFinal
{
    public static PlayerCommand Create(long eventId, int score) => new() { EventTotalScoreFinish = new() { EventId = eventId, Score = score } };

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context)
    {
        ScoreEventKind.TotalScore.Finish(player);
        return Task.FromResult(PlayerCommandResult.OK());
    }
}
