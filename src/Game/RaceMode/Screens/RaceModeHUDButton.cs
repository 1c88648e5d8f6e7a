namespace Studio.Game;

/// <summary>The race's button in the feature bar. A full bar hides it while no prize is pending, because the race also has a card.</summary>
public sealed class RaceModeHUDButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureRaceMode;

    public override bool HasTab => true;

    protected override int BadgeCount => RaceModeManager.HasPrize ? 1 : 0;

    public override bool CanShow() => RaceModeManager.IsActive;

    public override Task OnClicked() => ServiceLocator.RaceMode.OpenDialog();
}
