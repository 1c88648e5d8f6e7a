namespace Studio.Game;

/// <summary>The play-offs.</summary>
public sealed class PlayOffsFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("PlayOffsEvent", "UI/PlayOffs/PlayOffsCard");

    public override int[] Gates => [KnownETs.FeaturePlayOffs];

    public override IEnumerable<OpenEvent> Events => ServiceLocator.PlayOffs is { IsUnlocked: true } playOffs
        ? [new(Card, "UI/EventsTab/PlayOffsRow") { IsFree = playOffs.IsFreeEntryAvailable, CardAboveMatches = "UI/PlayOffs/PlayOffsLobbyRow" }]
        : [];

    public override IEnumerable<CarouselItemType> Cards => Events.Select(timed => timed.Card);

    public override CardNews GetNews(CarouselItemType card) => ServiceLocator.PlayOffs.CanClaimRewards ? CardNews.Prize : base.GetNews(card);

    public override void ScheduleLocalNotifications() => ServiceLocator.PlayOffs.ScheduleLocalNotifs();

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.PlayOffs.Prizes];
}
