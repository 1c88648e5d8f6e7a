/*
 * Connects the duel journey to the home screen, events tab, notifications and prizes. Events turns
 * the manager's journey into at most one entry, and Cards is derived from that entry's group.
 */
namespace Studio.Game;

public sealed class DuelJourneyFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("DuelJourneyEvent", "UI/DuelJourney/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureDuelJourney];

    public override IEnumerable<OpenEvent> Events
    {
        get
        {
            var journeys = ServiceLocator.DuelJourney;
            if (journeys.Journey is { } journey)
            {
                // HasStarted is tested first, because an upcoming journey isn't open either and
                // would land in Over. An ended journey with an unclaimed prize is still open, so
                // it stays in Running and keeps its card.
                yield return new(Card, "UI/DuelJourney/JourneyRow", !journey.HasStarted ? EventsTabGroup.Coming : journeys.IsOpen ? EventsTabGroup.Running : EventsTabGroup.Over)
                {
                    IsFree = journeys.Phase is DuelJourneyPhase.Ready or DuelJourneyPhase.Won,
                    IsFirst = GameState.Player.GetExperimentVariant(ExperimentNames.DuelJourneyAdoption, 0) > 0,
                };
            }
        }
    }

    public override IEnumerable<CarouselItemType> Cards => Events.Where(timed => timed.Group == EventsTabGroup.Running).Select(timed => timed.Card);

    public override CardNews GetNews(CarouselItemType card) => ServiceLocator.DuelJourney.Phase == DuelJourneyPhase.Won ? CardNews.Prize : base.GetNews(card);

    public override void ScheduleLocalNotifications() => ServiceLocator.DuelJourney.ScheduleLocalNotifications();

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.DuelJourney.Prizes];

    /// <summary>
    /// Reads the saved state directly, since the manager's State follows the journey on show. Any
    /// progress without a claimed prize counts, even if the boss wasn't beaten.
    /// </summary>
    public override IEnumerable<long> UnsettledEvents => GameState.Player.DuelJourneyLocalState is { Progress: > 0, RewardsClaimed: false } state ? [state.EventId] : [];
}
