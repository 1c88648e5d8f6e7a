namespace Studio.Game;

/// <summary>The boards on which players compare their scores. Leaderboards of players are not shown yet.</summary>
public sealed class GameLeaderboardManager
{
    private static readonly Logger _log = Logger.For<GameLeaderboardManager>();

    public GameLeaderboardManager() => _log.Info("Leaderboards of players are not shown yet");
}
