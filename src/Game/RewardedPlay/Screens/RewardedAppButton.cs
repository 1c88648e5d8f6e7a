namespace Studio.Game;

/// <summary>The button of rewarded play in the feature bar, for players who take part.</summary>
public sealed class RewardedAppButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureRewardedApp;

    public override bool HasTab => true;

    protected override int BadgeCount => GameState.RewardedUser?.USDPenniesBalance >= ServiceLocator.RewardedPlay.MinCashoutPennies ? 1 : 0;

    public override bool CanShow() => base.CanShow() && GameState.RewardedUser is not null;

    public override Task OnClicked() => RewardedAppTabDialog.Display();
}
