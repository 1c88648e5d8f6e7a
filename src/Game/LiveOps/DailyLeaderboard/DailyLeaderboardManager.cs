namespace Studio.Game;

/// <summary>The board of the day. The daily leaderboard does not run yet.</summary>
public sealed class DailyLeaderboardManager
{
    private static readonly Logger _log = Logger.For<DailyLeaderboardManager>();

    public void Init() => _log.Info("The daily leaderboard does not run yet");

    public Task SubmitLeaderboardScore(DailyLeaderboardType type, int score) => Task.CompletedTask;
}
