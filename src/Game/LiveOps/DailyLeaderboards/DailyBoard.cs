namespace Studio.Game;

/// <summary>A board of the day or of the week.</summary>
/// <param name="Event">Its event, which the services run.</param>
/// <param name="Type">What counts there.</param>
/// <param name="IsWeekly">It runs for a week, not for a day.</param>
public sealed record DailyBoard(EventInstance Event, DailyLeaderboardType Type, bool IsWeekly)
{
    /// <summary>Only the best match of each player counts.</summary>
    public bool IsForBest => Event.Configuration.Scope.IsForBest;
}
