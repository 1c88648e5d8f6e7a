namespace Studio.Game;

/// <summary>A bar is full: its money goes into the balance, and the next bar shows what it will bring.</summary>
public sealed class RewardedProgressiveLtvRewardDialog : BaseDialog<RewardedProgressiveLtvRewardDialogParams>
{
    private const float CountSeconds = 0.5f;

    /// <summary>"current", "next", or "last" when there is no other bar.</summary>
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
