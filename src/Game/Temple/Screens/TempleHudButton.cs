namespace Studio.Game;

/// <summary>The temple's button in the feature bar while it is open. The badge shows how many pickaxes the player has.</summary>
public sealed class TempleHudButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureTemple;

    /// <summary>The temple also has a card on the home screen.</summary>
    public override bool HasTab => true;

    protected override int BadgeCount => TempleManager.Pickaxes;

    public override bool CanShow() => ServiceLocator.Temple.IsActive;

    public override Task OnClicked() => ServiceLocator.Temple.BeginPlay("hud");
}
