namespace Studio.Game;

/// <summary>Occasionally opens a new daily or weekly leaderboard by itself, if the player has played enough since the last time.</summary>
internal static class DailyLeaderboardPrompt
{
    private const string SeenBoardFlag = "DLB_seen_board";
    private const int TurnsBetweenDays = 12;
    private const int WinsBetweenWeeks = 5;
    private const double SecondsAfterStart = 60;

    private static DailyLeaderboardState? State => GameState.Player.DailyLeaderboardState;

    private static int Board => State!.GetCycleIndex(isWeekly: false, GameTime.Now) + 1;

    public static bool IsDue(bool isWeekly)
    {
        if (State is null || GameApp.Current.Clock.RealTime < SecondsAfterStart
            || DailyLeaderboardManager.GetActive(isWeekly: false) is null || DailyLeaderboardManager.GetActive(isWeekly: true) is null)
        {
            return false;
        }

        // Wins are reset each week, so the stored number can be higher than the current one.
        int count = Count(isWeekly);
        int last = GameState.Player.GetFlag(GetFlag(isWeekly), 0);
        return (isWeekly || Board != GameState.Player.GetFlag(SeenBoardFlag, 0))
            && count - (last <= count ? Math.Max(0, last) : 0) >= (isWeekly ? WinsBetweenWeeks : TurnsBetweenDays);
    }

    /// <summary>Returns true if the player continues to a match.</summary>
    public static Task<bool> Display(bool isWeekly)
    {
        SetFlagCommand.Create(GetFlag(isWeekly), Count(isWeekly)).Enqueue().WrapErrors();
        if (!isWeekly)
        {
            SetFlagCommand.Create(SeenBoardFlag, Board).Enqueue().WrapErrors();
        }

        return DailyLeaderboardDialog.Display(isWeekly ? "auto_weekly" : "auto_daily", isWeekly);
    }

    private static string GetFlag(bool isWeekly) => isWeekly ? "DLB_weekly_pop" : "DLB_daily_pop";

    private static int Count(bool isWeekly) => isWeekly ? State!.GetWeeklyWins(GameTime.Now) : State!.PlayerHistoryTurnsRecorded;
}
