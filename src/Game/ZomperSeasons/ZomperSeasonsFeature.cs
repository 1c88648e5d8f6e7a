/*
 * Connects the seasons to the lobby and to match resolution, leaving the work to
 * ZomperSeasonsManager.
 */
namespace Studio.Game;

/// <summary>Divisions and their seasons.</summary>
public sealed class ZomperSeasonsFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("ZomperSeasonsEvent", "UI/ZomperSeasons/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureZomperSeasons];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.ZomperSeasons.IsUnlocked ? [Card] : [];

    /// <summary>
    /// Adds data only if RecordMatchResult has counted a classic match beforehand.
    /// </summary>
    public override Task AtResolution(Match match, MatchEndSummary summary) => ServiceLocator.ZomperSeasons.TellMatch(match, summary);
}
