namespace Studio.Game;

/// <summary>The feature bar's button for the worlds, shown while something can be built. The lobby's tab is always available.</summary>
public sealed class DecorationHudButton : FeatureBarButton
{
    public override int FeatureEtid => KnownETs.FeatureDecoration;

    public override bool HasTab => true;

    protected override int BadgeCount => DecorationWorlds.News;

    public override bool CanShow() => base.CanShow() && DecorationWorlds.News > 0;

    public override Task OnClicked() => DecorationScene.Load();
}
