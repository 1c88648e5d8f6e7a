/*
 * Offers the play-offs to the home screen and the events tab. Events yields a single entry while
 * they are unlocked and nothing otherwise, and Cards is derived from it, so both appear and vanish
 * together. State, prizes and notifications come from the shared PlayOffsManager.
 */
namespace Studio.Game;

public sealed class PlayOffsFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("PlayOffsEvent", "UI/PlayOffs/LobbyCard");

    public override int[] Gates => [KnownETs.FeaturePlayOffs];

    /// <summary>Above the home screen's matches, the play-offs are only shown if a run is in progress or free.</summary>
    public override IEnumerable<OpenEvent> Events
    {
        get
        {
            if (ServiceLocator.PlayOffs is { IsUnlocked: true } playOffs)
            {
                bool isRunning = playOffs.GetState().Phase != PlayOffsPhase.PlayOffsIdle;
                yield return new(Card, "UI/EventsTab/PlayOffsRow")
                {
                    IsFree = playOffs.IsFreeEntryAvailable,
                    CardAboveMatches = isRunning || playOffs.IsFreeEntryAvailable ? "UI/PlayOffs/PlayOffsLobbyRow" : null,
                };
            }
        }
    }

    public override IEnumerable<CarouselItemType> Cards => Events.Select(timed => timed.Card);

    /// <summary>
    /// An unclaimed champion's prize takes precedence over whatever the base class would report,
    /// whichever card is asked about.
    /// </summary>
    public override CardNews GetNews(CarouselItemType card) => ServiceLocator.PlayOffs.CanClaimRewards ? CardNews.Prize : base.GetNews(card);

    public override void ScheduleLocalNotifications() => ServiceLocator.PlayOffs.ScheduleLocalNotifs();

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.PlayOffs.Prizes];
}
