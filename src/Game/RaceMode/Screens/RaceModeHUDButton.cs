namespace Studio.Game;

/// <summary>The race in the feature bar. In a full one it gives way to the divisions: its card is always there.</summary>
public sealed class RaceModeHUDButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureRaceMode;

    public override bool HasTab => true;

    protected override int BadgeCount => RaceModeManager.HasPrize ? 1 : 0;

    public override bool CanShow() => RaceModeManager.IsActive;

    public override Task OnClicked() => ServiceLocator.RaceMode.OpenDialog();
}
