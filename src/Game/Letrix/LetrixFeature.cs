namespace Studio.Game;

/// <summary>Letrix, the daily word game.</summary>
public sealed class LetrixFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("Letrix", "UI/Letrix/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureLetrix];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.LetrixManager.IsFeatureUnlocked ? [Card] : [];

    /// <summary>More words of the day don't count as news: only players who look for them need to know.</summary>
    public override CardNews GetNews(CarouselItemType card) =>
        ServiceLocator.LetrixManager.IsFinished(ServiceLocator.LetrixManager.EasyBoardEtid) ? CardNews.Rests : CardNews.Open;

    public override void ScheduleLocalNotifications() => ServiceLocator.LetrixManager.ScheduleLocalNotifications();
}
