namespace Studio.Game;

/// <summary>Events for the sum of all scores. Total-score events do not run yet.</summary>
public sealed class TotalScoreEventManager
{
    private static readonly Logger _log = Logger.For<TotalScoreEventManager>();

    public void Init() => _log.Info("Total-score events do not run yet");

    public Task SubmitLeaderboardScore(int score) => Task.CompletedTask;
}
