namespace Studio.Game;

/// <summary>The ranking challenge.</summary>
public sealed class RankingChallengeFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureRankingChallenge];

    public override IEnumerable<OpenEvent> Events => RankingChallengeManager.IsActive
        ? [new(CarouselItemType.RankingChallenge) { IsFree = RankingChallengeManager.Entry == RankingEntry.Free }]
        : [];

    public override IEnumerable<CarouselItemType> Cards => Events.Select(timed => timed.Type);

    public override void ScheduleLocalNotifications() => RankingChallengeManager.ScheduleLocalNotifications();
}
