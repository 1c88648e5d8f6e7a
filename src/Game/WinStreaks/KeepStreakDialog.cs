/*
 * Fills in the win-streak details of StreakSavingDialog, which picks the gem or video button and
 * calls Keep once the player has paid. The price and the state of StreakSwitch both come from
 * GetKeepWinStreakCoinCost, looked up by the lost streak's length.
 */
namespace Studio.Game;

/// <summary>Offers to restore a lost win streak.</summary>
public sealed class KeepStreakDialog : StreakSavingDialog<KeepStreakDialogParameters>
{
    /// <summary>"small", "medium" or "large", depending on the streak.</summary>
    public StateSwitch StreakSwitch = null!;

    /// <summary>Completes with true if the streak has been restored.</summary>
    public static Task<bool> Display(int winStreak) => new KeepStreakDialogParameters { WinStreak = winStreak }.Open();

    protected override int Streak => Parameters.WinStreak;

    protected override int Cost => GameState.Player.GetKeepWinStreakCoinCost(Streak, out _);

    protected override int VideoFeature => KnownETs.FeatureKeepStreakRv;

    /// <summary>
    /// Without tuning this is null, and the base class's comparison with the price is then false,
    /// so the gem button is shown.
    /// </summary>
    protected override int? MostCoinsForVideo => GameState.Player.WinStreakTuning?.MaxCoinsForRv;

    protected override string Kind => "win-streak";

    protected override string Source => "keep-streak";

    protected override void Show()
    {
        base.Show();
        GameState.Player.GetKeepWinStreakCoinCost(Streak, out string state);
        StreakSwitch.State = state;
        StreakText.SafeSetText(StringUtils.FormatNumber(Streak));
    }

    protected override void BeforeClose() =>
        Stats.Count(StatsAction.view_pay_to_keep_streak, (StatsProp.accepted, Parameters.Result), (StatsProp.current_streak, Streak));

    protected override async Task Keep(int cost, PlayerCommand[] payment)
    {
        // The cost is 0 after a video, so the command takes no gems; the video's own commands are
        // queued with it.
        await PlayerCommand.EnqueueTogether([KeepStreakCommand.Create(Streak, cost), .. payment]);
        FlyUpText.PlayGeneric(WinStreakLadderDialog.Count("streak_kept", Streak), delay: 0, system: true).WrapErrors();
    }
}
