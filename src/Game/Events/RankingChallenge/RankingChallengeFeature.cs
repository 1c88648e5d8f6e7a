namespace Studio.Game;

/// <summary>The ranking challenge.</summary>
public sealed class RankingChallengeFeature : GameFeature
{
    public override int[] Gates => [KnownETs.FeatureRankingChallenge];

    public override IEnumerable<CarouselItemType> Cards => RankingChallengeManager.IsActive ? [CarouselItemType.RankingChallenge] : [];

    public override void ScheduleLocalNotifications() => RankingChallengeManager.ScheduleLocalNotifications();

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.RankingChallenge.Results];
}
