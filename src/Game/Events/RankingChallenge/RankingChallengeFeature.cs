/*
 * Plugs the ranking challenge into the game's shared feature lists, mostly by passing on what
 * RankingChallengeManager knows.
 */
namespace Studio.Game;

public sealed class RankingChallengeFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("RankingChallenge", "UI/RankingChallenge/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureRankingChallenge];

    /// <summary>
    /// Empty unless both a week and a day are running, which also removes the card, since Cards is
    /// derived from this.
    /// </summary>
    public override IEnumerable<OpenEvent> Events => RankingChallengeManager.IsActive
        ? [new(Card, "UI/EventsTab/RankingRow") { IsFree = RankingChallengeManager.Entry == RankingEntry.Free, FindBoard = FindBoard }]
        : [];

    private static EventBoard? FindBoard() =>
        RankingChallengeManager.Today is { } today ? new(today, place => RankingChallengeManager.GetRewardTier(place, today)) : null;

    public override IEnumerable<CarouselItemType> Cards => Events.Select(timed => timed.Card);

    public override void ScheduleLocalNotifications() => RankingChallengeManager.ScheduleLocalNotifications();

    /// <summary>
    /// Doesn't depend on IsActive, so results remain listed after the last day has ended.
    /// </summary>
    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.RankingChallenge.Results];

    public override IEnumerable<long> UnsettledEvents => RankingChallengeManager.Unsettled;
}
