namespace Studio.Game;

/// <summary>Letrix, the word of the day.</summary>
public sealed class LetrixFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("Letrix", "UI/Letrix/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureLetrix];

    public override IEnumerable<CarouselItemType> Cards => ServiceLocator.LetrixManager.IsFeatureUnlocked ? [Card] : [];

    /// <summary>Further words of the day wait for whoever looks for them.</summary>
    public override CardNews GetNews(CarouselItemType card) =>
        ServiceLocator.LetrixManager.IsFinished(ServiceLocator.LetrixManager.EasyBoardEtid) ? CardNews.Rests : CardNews.Open;

    public override void ScheduleLocalNotifications() => ServiceLocator.LetrixManager.ScheduleLocalNotifications();
}
