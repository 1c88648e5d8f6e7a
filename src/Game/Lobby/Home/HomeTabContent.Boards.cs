namespace Studio.Game;

// A look at the new boards of the day and the week now and then.
public sealed partial class HomeTabContent
{
    private const string DailyFlag = "DLB_daily_pop";
    private const string WeeklyFlag = "DLB_weekly_pop";
    private const string SeenBoardFlag = "DLB_seen_board";
    private const int TurnsBetweenDays = 12;
    private const int WinsBetweenWeeks = 5;
    private const double SecondsAfterStart = 60;

    /// <summary>Shows a new board to players who have played a while since the last one.</summary>
    private bool TryShowBoards()
    {
        var player = GameState.Player;
        if (player.DailyLeaderboardState is not { } state || App.Clock.RealTime < SecondsAfterStart
            || DailyLeaderboardManager.GetActive(isWeekly: false) is not { } day || DailyLeaderboardManager.GetActive(isWeekly: true) is null)
        {
            return false;
        }

        int board = state.GetCycleIndex(isWeekly: false, GameTime.Now) + 1;
        if (board != player.GetFlag(SeenBoardFlag, 0) && IsDue(DailyFlag, state.PlayerHistoryTurnsRecorded, TurnsBetweenDays))
        {
            SetFlagCommand.Create(SeenBoardFlag, board).Enqueue().WrapErrors();
            DailyLeaderboardDialog.Display("auto_daily").WrapErrors();
            return true;
        }

        if (IsDue(WeeklyFlag, state.GetWeeklyWins(GameTime.Now), WinsBetweenWeeks))
        {
            DailyLeaderboardDialog.Display("auto_weekly", isWeekly: true).WrapErrors();
            return true;
        }

        return false;

        bool IsDue(string flag, int count, int step)
        {
            // Wins are counted anew each week.
            int last = player.GetFlag(flag, 0);
            bool isDue = count - (last <= count ? Math.Max(0, last) : 0) >= step;
            if (isDue)
            {
                SetFlagCommand.Create(flag, count).Enqueue().WrapErrors();
            }

            return isDue;
        }
    }
}
