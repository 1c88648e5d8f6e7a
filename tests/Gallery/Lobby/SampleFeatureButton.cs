using Studio.Game;

namespace Studio.Gallery;

/// <summary>A button in the feature bar for a feature that is always unlocked.</summary>
public sealed class SampleFeatureButton : FeatureBarButton
{
    /// <summary>The number on the button's badge.</summary>
    public int News { get; set; }

    public override int FeatureEtid => KnownETs.FeatureEvents;

    protected override int BadgeCount => News;

    public override bool CanShow() => true;

    public override Task OnClicked() => Task.CompletedTask;
}
