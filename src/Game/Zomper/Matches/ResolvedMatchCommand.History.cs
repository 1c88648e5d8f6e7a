namespace Studio.Game;

// What the player has reached in the last days: the boards' bots are measured by it.
public sealed partial class ResolvedMatchCommand
{
    /// <summary>How many days before today are remembered.</summary>
    public const int HistoryDays = 7;

    /// <summary>The best match counts for so many more, then the next one takes its place.</summary>
    public const int MatchesHighScoreLasts = 20;

    private static readonly DateTime _firstHistoryDay = new(2023, 7, 25, 6, 0, 0, DateTimeKind.Utc);

    /// <summary>The number of the day in which a moment lies. They turn with the boards.</summary>
    public static int GetHistoryDay(DateTime time) => (int)(time - _firstHistoryDay).TotalDays;

    private void UpdateDailyLeaderboardStats(Player player, DateTime now)
    {
        var history = player.DailyLeaderboardState ??= new();
        int recorded = ++history.PlayerHistoryScoresRecorded;
        int points = PlayerPerformance.TotalPointsWon;
        if (points >= history.PlayerHistoryHighScore || recorded - history.PlayerHistoryHighScoreRecordedAt > MatchesHighScoreLasts)
        {
            (history.PlayerHistoryHighScore, history.PlayerHistoryHighScoreRecordedAt) = (points, recorded);
        }

        int today = GetHistoryDay(now);
        var days = history.PlayerHistoryTotalScoreByDayIndex;
        days.AddOrIncrement(today, points);
        foreach (int day in days.Keys.Where(day => day < today - HistoryDays).ToList())
        {
            days.Remove(day);
        }
    }
}
