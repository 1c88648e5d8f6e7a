namespace Studio.Game;

/// <summary>Shown when a bar is full: adds its reward to the balance, and shows the reward of the next bar.</summary>
public sealed class RewardedProgressiveLtvRewardDialog : BaseDialog<RewardedProgressiveLtvRewardDialogParams>
{
    private const float CountSeconds = 0.5f;

    /// <summary>"current", "next", or "last" if there is no next bar.</summary>
    public StateSwitch RewardState = null!;
    public TextLabel CurrentReward = null!;
    public TextLabel NextReward = null!;
    public RewardedAppWalletWidget Wallet = null!;

    public static Task Display(int usdPennies, int nextUsdPennies) =>
        new RewardedProgressiveLtvRewardDialogParams { UsdPenniesRewarded = usdPennies, UsdPenniesNextReward = nextUsdPennies }.Open();

    protected override void Show()
    {
        RewardState.SafeSetState("current");
        CurrentReward.Text = StringUtils.FormatDollars(Parameters.UsdPenniesRewarded);
        NextReward.Text = StringUtils.FormatDollars(Parameters.UsdPenniesNextReward);
        Wallet.SetValueManual(GameState.RewardedUser!.USDPenniesBalance - Parameters.UsdPenniesRewarded);
    }

    private void OnClaimClicked()
    {
        RewardState.SafeSetState(Parameters.UsdPenniesNextReward > 0 ? "next" : "last");
        ServiceLocator.Sound.PlayClip("CoinLand");
        Wallet.TweenToCurrentValue(CountSeconds);
    }
}
