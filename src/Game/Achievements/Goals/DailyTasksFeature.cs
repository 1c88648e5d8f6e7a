namespace Studio.Game;

/// <summary>The tasks of the day.</summary>
public sealed class DailyTasksFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("DailyTasks", "UI/Achievements/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureDailyTasks];

    public override IEnumerable<CarouselItemType> Cards => DailyTasks.Get() is { Tasks.Count: > 0, IsOver: false } ? [Card] : [];

    /// <summary>Nobody has to look for a chest that waits.</summary>
    public override CardNews GetNews(CarouselItemType card) => DailyTasks.Get().IsChestDue ? CardNews.Prize : CardNews.Open;
}
