namespace Studio.Game;

// The player's scores of the last days, which determine the scores of the bots on the leaderboards.
public sealed partial class ResolvedMatchCommand
{
    /// <summary>Number of days before today that are kept.</summary>
    public const int HistoryDays = 7;

    /// <summary>The high score is replaced after this many further matches, even by a lower score.</summary>
    public const int MatchesHighScoreLasts = 20;

    private static readonly DateTime _firstHistoryDay = new(2023, 7, 25, 6, 0, 0, DateTimeKind.Utc);

    /// <summary>Returns the index of the day that contains this time. Days begin when the leaderboards reset.</summary>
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
