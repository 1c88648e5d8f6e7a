/*
 * Links seasons to the home screen's cards, the local notifications and the event prizes, asking
 * SeasonalAchievementsManager at each call instead of storing any state about the season.
 */
namespace Studio.Game;

/// <summary>Seasonal achievements.</summary>
public sealed class SeasonalAchievementsFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("SeasonalAchievement", "UI/Achievements/Seasonal/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureSeasonalAchievements];

    /// <summary>
    /// The manager also returns null once the season is over or its rewards are all claimed, so the
    /// card disappears then too.
    /// </summary>
    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement() is not null ? [Card] : [];

    /// <summary>Moves the card to the front if a chest can be opened.</summary>
    public override CardNews GetNews(CarouselItemType card) =>
        ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement()?.Progress.IsClaimable == true ? CardNews.Prize : CardNews.Open;

    public override void ScheduleLocalNotifications() => ServiceLocator.SeasonalAchievements.ScheduleLocalNotifications();

    public override IEnumerable<IEventPrizes> Prizes => [ServiceLocator.SeasonalAchievements.Prizes];
}
