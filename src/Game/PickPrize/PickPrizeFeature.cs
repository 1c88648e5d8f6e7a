/*
 * Connects pick-a-prize to the lobby by asking PickPrizeManager: the card is offered only while
 * the feature is unlocked, and its news is Rests during the cooldown, otherwise Open.
 */
namespace Studio.Game;

public sealed class PickPrizeFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("PickPrize", "UI/PickPrize/LobbyCard");

    public override int[] Gates => [KnownETs.FeaturePickPrize];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.PickPrize.IsUnlocked ? [Card] : [];

    public override CardNews GetNews(CarouselItemType card) => ServiceLocator.PickPrize.GetState().Cooldown ? CardNews.Rests : CardNews.Open;

    public override void ScheduleLocalNotifications() => ServiceLocator.PickPrize.ScheduleLocalNotifications();
}
