namespace Studio.Game;

/// <summary>Reminds the player of a free run some hours after it became available, and opens it.</summary>
public sealed class PickPrizeReminderDialog : BaseDialog<PickPrizeDialogParams>
{
    private const string RunFlag = nameof(PickPrizeReminderDialog) + "_flag";
    internal const string Timer = nameof(PickPrizeReminderDialog) + "_timer";
    private static readonly TimeSpan _firstPause = TimeSpan.FromHours(4);

    /// <summary>The minimum time between two reminders, so that players who don't want to play are reminded only once a day.</summary>
    internal static readonly TimeSpan Pause = TimeSpan.FromHours(20);

    public PickPrizeRewardPath RewardPath = null!;

    /// <summary>Returns true if a reminder is due. The first call in a new run only starts the timer.</summary>
    public static bool ShouldDisplay()
    {
        if (!ServiceLocator.PickPrize.IsUnlocked || ServiceLocator.PickPrize.GetState() is not { CompletedCount: 0 } run)
        {
            return false;
        }

        if (GameState.Player.GetFlag(RunFlag, -1) == run.Seed)
        {
            return GameState.Player.TryGetTimerDateTime(Timer, out var time) && GameTime.Now >= time;
        }

        SetFlagCommand.Create(RunFlag, run.Seed).Enqueue().WrapErrors();
        ResetTimer(_firstPause);
        return false;
    }

    /// <summary>Returns true if the player wants to play.</summary>
    public static Task<bool> Display() => new PickPrizeDialogParams(nameof(PickPrizeReminderDialog)).Open();

    protected override void Show()
    {
        ResetTimer(Pause);
        Stats.Count(StatsAction.view_pap_reminder_pop_up);
        RewardPath.Setup(next: false);
    }

    private static void ResetTimer(TimeSpan pause) => SetTimerCommand.Create(Timer, GameTime.Now + pause).Enqueue().WrapErrors();

    private void OnGoClicked()
    {
        PickPrizeLandingDialog.SetSeen();
        Parameters.Result = true;
        Close();
    }
}
