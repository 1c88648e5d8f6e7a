namespace Studio.Game;

/// <summary>Opponents that the game suggests.</summary>
public sealed class SuggestedMatchesFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("SuggestedMatch", "UI/Lobby/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureSuggestedMatches];

    public override IEnumerable<CarouselItemType> Cards => GetSuggestedMatches().Count > 0 ? [Card] : [];

    /// <summary>Each opponent has a card.</summary>
    public override IEnumerable<CarouselScrollerItemData> CardItems =>
        GetSuggestedMatches().Select(match => new CarouselScrollerItemData { Feature = this, Card = Card, SuggestedMatch = match });

    private static List<SuggestedMatch> GetSuggestedMatches()
    {
        var suggested = new List<SuggestedMatch>();
        ServiceLocator.SuggestedMatchManager.GetSuggestedMatches(suggested, 0);
        return suggested;
    }
}
