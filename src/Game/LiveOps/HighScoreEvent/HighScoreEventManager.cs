namespace Studio.Game;

/// <summary>Events for the highest score. High-score events do not run yet.</summary>
public sealed class HighScoreEventManager
{
    private static readonly Logger _log = Logger.For<HighScoreEventManager>();

    public void Init() => _log.Info("High-score events do not run yet");

    public Task SubmitLeaderboardScore(int score) => Task.CompletedTask;
}
