namespace Studio.Game;

/// <summary>Shown after a failed challenge. Another attempt costs a video or gems.</summary>
public sealed class DailyChallengeFailedDialog : BaseDialog<DailyChallengeFailedDialogParameters>
{
    private const string RetrySource = "daily_challenge_retry";
    private const string ShopSource = "keep-daily-streak";

    public TextLabel TargetPointsLabel = null!;
    public TextLabel ActualPointsLabel = null!;
    public List<TextLabel> GemCostLabel = [];

    /// <summary>"rv" or "gems".</summary>
    public StateSwitch ButtonStateSwitch = null!;

    private static int Cost => DailyChallengeManager.Tuning.GemCostRestartChallenge;

    /// <summary>
    /// Whether the player can pay for another attempt with a video. For players who have ever paid real money, the number of videos is limited.
    /// </summary>
    private static bool HasVideo =>
        ServiceLocator.Ads.IsRewardedVideoAvailable()
        && (GameState.Player.GetTotalLifetimeSpendCents() == 0
            || (GameState.Player.DailyChallengeState?.GameInProgress?.NumRvRetries ?? 0) < DailyChallengeManager.Tuning.NumRvPerDayPayers);

    /// <summary>Returns true if the player has paid for another attempt.</summary>
    public static Task<bool> Display(int targetPoints, int actualPoints) =>
        new DailyChallengeFailedDialogParameters { TargetPoints = targetPoints, ActualPoints = actualPoints }.Open();

    protected override void Show()
    {
        ActualPointsLabel.Text = Loc.alize("num_points", "num", StringUtils.FormatNumber(Parameters.ActualPoints));
        TargetPointsLabel.Text = Loc.alize("num_points", "num", StringUtils.FormatNumber(Parameters.TargetPoints));
        GemCostLabel.SafeSetText(StringUtils.FormatNumber(Cost));
        ButtonStateSwitch.State = HasVideo ? "rv" : "gems";
    }

    private async Task OnRvClicked()
    {
        if (await SpawnRewardedVideo.Watch(RetrySource))
        {
            await Retry("rv", isRv: true);
        }
    }

    /// <summary>Pays with gems. If the player has too few, the shop opens instead, and this dialog stays open.</summary>
    private async Task OnGemsClicked()
    {
        if (await ShopDialog.RequireGems(Cost, ShopSource))
        {
            await Retry("gems", isRv: false);
        }
    }

    private async Task Retry(string type, bool isRv)
    {
        await RetryDailyChallengeCommand.Create(isRv).Enqueue();
        Stats.Count(StatsAction.daily_challenge_retry, (StatsProp.accepted, true), (StatsProp.type, type));
        Parameters.Result = true;
        Close();
    }

    private void OnGiveUpClicked()
    {
        Stats.Count(StatsAction.daily_challenge_retry, (StatsProp.accepted, false));
        Close();
    }
}
