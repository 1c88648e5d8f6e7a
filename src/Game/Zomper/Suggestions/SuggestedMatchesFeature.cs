/*
 * Turns the suggestions of SuggestedMatchManager into carousel cards. Both Cards and CardItems
 * query the manager anew, so an accepted suggestion is gone at the next read.
 */
namespace Studio.Game;

/// <summary>Suggests opponents on the home screen.</summary>
public sealed class SuggestedMatchesFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("SuggestedMatch", "UI/Lobby/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureSuggestedMatches];

    public override IEnumerable<CarouselItemType> Cards => GetSuggestedMatches().Count > 0 ? [Card] : [];

    /// <summary>One card for each opponent.</summary>
    public override IEnumerable<CarouselScrollerItemData> CardItems =>
        GetSuggestedMatches().Select(match => new CarouselScrollerItemData { Feature = this, Card = Card, SuggestedMatch = match });

    private static List<SuggestedMatch> GetSuggestedMatches()
    {
        var suggested = new List<SuggestedMatch>();
        // Zero running matches means that none are subtracted: with a NumActiveGames of 3, up to
        // three suggestions come back.
        ServiceLocator.SuggestedMatchManager.GetSuggestedMatches(suggested, 0);
        return suggested;
    }
}
