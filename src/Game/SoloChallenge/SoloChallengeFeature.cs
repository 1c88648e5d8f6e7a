namespace Studio.Game;

/// <summary>The solo challenge.</summary>
public sealed class SoloChallengeFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureSoloChallenge];

    public override IEnumerable<CarouselItemType> Cards => SoloChallengeManager.IsUnlocked ? [CarouselItemType.SoloChallengeEvent] : [];
}
