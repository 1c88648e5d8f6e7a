/*
 * Connects the race to the lobby and to match ends, leaving to RaceModeManager whether the card
 * appears, which news it shows and whether a match counts.
 */
namespace Studio.Game;

public sealed class RaceModeFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("Race", "UI/RaceMode/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureRaceMode];

    public override IEnumerable<CarouselItemType> Cards => RaceModeManager.IsActive ? [Card] : [];

    public override CardNews GetNews(CarouselItemType card) => RaceModeManager.HasPrize ? CardNews.Prize : CardNews.Open;

    public override Task AtResolution(Match match, MatchEndSummary summary) => ServiceLocator.RaceMode.CountMatch(match, summary);
}
