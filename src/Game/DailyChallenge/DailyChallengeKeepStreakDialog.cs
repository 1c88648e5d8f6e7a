using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Lets the player save a streak of daily challenges after a missed day. The gems are only deducted when the day's challenge starts.
/// </summary>
public sealed class DailyChallengeKeepStreakDialog : StreakSavingDialog<DailyChallengeKeepStreakDialogParameters>
{
    private const string GoldChest = "gold";

    /// <summary>The number of days until the next golden chest.</summary>
    public TextLabel DaysAwayText = null!;

    /// <summary>Only shown if the rewards include a golden chest.</summary>
    public SceneObject DaysAway = null!;

    protected override int Streak => Parameters.WinStreak;

    protected override int Cost => GameState.Player.GetKeepDailyStreakCoinCost(Streak);

    protected override int VideoFeature => KnownETs.FeatureDailyChallengeKeepStreakRv;

    protected override int? MostCoinsForVideo => DailyChallengeManager.Tuning.DailyStreakTuning.MaxCoinsForRv;

    protected override string Kind => "daily-streak";

    protected override string Source => "keep-daily-streak";

    protected override void Show()
    {
        base.Show();
        StreakText.SafeSetText(StringUtils.FormatDays(Streak));
        var cycle = DailyChallengeManager.Tuning.RewardCycle;
        int days = Enumerable.Range(0, cycle.Count).FirstOrDefault(i => cycle[(i + Streak) % cycle.Count].ChestType == GoldChest, -1);
        DaysAway.SetActive(days >= 0);
        DaysAwayText.Text = days > 0 ? Loc.alize("days_away", "num", StringUtils.FormatNumber(days + 1)) : Loc.alize("day_away");
    }

    protected override void BeforeClose() =>
        Stats.Count(StatsAction.view_pay_to_keep_daily_streak, (StatsProp.accepted, Parameters.Result), (StatsProp.current_streak, Streak));

    protected override Task Keep(int cost, PlayerCommand[] payment)
    {
        Parameters.Cost = cost;
        return PlayerCommand.EnqueueTogether(payment);
    }
}
