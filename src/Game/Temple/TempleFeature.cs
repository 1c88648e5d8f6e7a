/*
 * Connects the temple to the lobby's cards, local notifications and the end of a match, mostly by
 * passing calls on to TempleManager.
 */
namespace Studio.Game;

public sealed class TempleFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("Temple", "UI/Temple/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureTemple];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.Temple.IsActive ? [Card] : [];

    public override CardNews GetNews(CarouselItemType card) => ServiceLocator.Temple.ShouldForceShow || TempleManager.Pickaxes > 0 ? CardNews.Open : CardNews.Rests;

    public override void ScheduleLocalNotifications() => ServiceLocator.Temple.ScheduleLocalNotifications();

    public override Task AtResolution(Match match, MatchEndSummary summary) => ServiceLocator.Temple.PayForMatch(match, summary);

    /// <summary>
    /// Reads the count that PayForMatch writes into the summary, so a match that earned no pickaxes
    /// gets no note.
    /// </summary>
    public override MatchEndNote? FindEndNote(MatchEndSummary summary) =>
        summary.Brought.Pickaxes > 0 ? new("icons/pickaxe", "+" + StringUtils.FormatNumber(summary.Brought.Pickaxes)) : null;
}
