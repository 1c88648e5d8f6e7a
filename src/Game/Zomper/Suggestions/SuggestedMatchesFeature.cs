namespace Studio.Game;

/// <summary>Opponents that the game suggests.</summary>
public sealed class SuggestedMatchesFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("SuggestedMatch", "UI/Lobby/SuggestedMatchCarouselView");

    public override int[] Gates => [KnownETs.FeatureSuggestedMatches];

    public override IEnumerable<CarouselItemType> Cards => LobbyCarouselView.GetSuggestedMatches().Count > 0 ? [Card] : [];
}
