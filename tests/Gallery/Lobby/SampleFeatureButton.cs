using Studio.Game;

namespace Studio.Gallery;

/// <summary>Stands in the feature bar for a feature that is open.</summary>
public sealed class SampleFeatureButton : FeatureBarButton
{
    /// <summary>How much is new there.</summary>
    public int News { get; set; }

    public override int FeatureEtid => KnownETs.FeatureEvents;

    protected override int BadgeCount => News;

    public override bool CanShow() => true;

    public override Task OnClicked() => Task.CompletedTask;
}
