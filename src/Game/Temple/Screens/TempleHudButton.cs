namespace Studio.Game;

/// <summary>The way into the temple in the feature bar, while it is open: the badge tells how many pickaxes wait.</summary>
public sealed class TempleHudButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureTemple;

    /// <summary>Its card is at home, too.</summary>
    public override bool HasTab => true;

    protected override int BadgeCount => TempleManager.Pickaxes;

    public override bool CanShow() => ServiceLocator.Temple.IsActive;

    public override Task OnClicked() => ServiceLocator.Temple.BeginPlay("hud");
}
