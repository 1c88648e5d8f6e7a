namespace Studio.Game;

/// <summary>The way to the worlds that the player builds.</summary>
public sealed class DecorationHudButton : FeatureBarButton
{
    protected override int FeatureEtid => KnownETs.FeatureDecoration;

    protected override int BadgeCount => DecorationWorlds.Affordable;

    public override Task OnClicked() => DecorationScene.Load();
}
