namespace Studio.Game;

/// <summary>The way to rewarded play in the feature bar, for who takes part.</summary>
public sealed class RewardedAppButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureRewardedApp;

    public override bool HasTab => true;

    protected override int BadgeCount => GameState.RewardedUser?.USDPenniesBalance >= ServiceLocator.RewardedPlay.MinCashoutPennies ? 1 : 0;

    public override bool CanShow() => base.CanShow() && GameState.RewardedUser is not null;

    public override Task OnClicked() => RewardedAppTabDialog.Display();
}
