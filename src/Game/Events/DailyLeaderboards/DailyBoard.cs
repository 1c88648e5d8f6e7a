namespace Studio.Game;

/// <summary>A daily or weekly leaderboard.</summary>
/// <param name="Event">The service's event for the leaderboard.</param>
/// <param name="Type">What the leaderboard counts.</param>
/// <param name="IsWeekly">True for a weekly leaderboard, false for a daily one.</param>
public sealed record DailyBoard(EventInstance Event, DailyLeaderboardType Type, bool IsWeekly)
{
    /// <summary>The icon for what the leaderboard counts.</summary>
    public string Icon => GetIcon(Type);

    /// <summary>True if only each player's best match counts.</summary>
    public bool IsForBest => Event.Configuration.Scope.IsForBest;

    public static string GetIcon(DailyLeaderboardType type) => "icons/" + type switch
    {
        DailyLeaderboardType.Wins => "trophy",
        DailyLeaderboardType.BestTurn => "fire",
        DailyLeaderboardType.HighScore => "rocket",
        _ => "points",
    };
}
