namespace Studio.Game;

/// <summary>Opponents that the game suggests.</summary>
public sealed class SuggestedMatchesFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureSuggestedMatches];

    public override IEnumerable<CarouselItemType> Cards => LobbyCarouselView.GetSuggestedMatches().Count > 0 ? [CarouselItemType.SuggestedMatch] : [];
}
