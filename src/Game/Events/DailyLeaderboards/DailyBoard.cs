namespace Studio.Game;

/// <summary>A board of the day or of the week.</summary>
/// <param name="Event">Its event, which the services run.</param>
/// <param name="Type">What counts there.</param>
/// <param name="IsWeekly">It runs for a week, not for a day.</param>
public sealed record DailyBoard(EventInstance Event, DailyLeaderboardType Type, bool IsWeekly)
{
    /// <summary>The picture of what counts there.</summary>
    public string Icon => GetIcon(Type);

    /// <summary>Only the best match of each player counts.</summary>
    public bool IsForBest => Event.Configuration.Scope.IsForBest;

    public static string GetIcon(DailyLeaderboardType type) => "icons/" + type switch
    {
        DailyLeaderboardType.Wins => "trophy",
        DailyLeaderboardType.BestTurn => "fire",
        DailyLeaderboardType.HighScore => "rocket",
        _ => "points",
    };
}
