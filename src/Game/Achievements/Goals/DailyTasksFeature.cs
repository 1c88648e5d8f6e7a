namespace Studio.Game;

/// <summary>The daily tasks.</summary>
public sealed class DailyTasksFeature : GameFeature
{
    public static readonly CarouselItemType Card = new("DailyTasks", "UI/Achievements/LobbyCard");

    public override int[] Gates => [KnownETs.FeatureDailyTasks];

    public override IEnumerable<CarouselItemType> Cards => DailyTasks.Get() is { Tasks.Count: > 0, IsOver: false } ? [Card] : [];

    /// <summary>Moves the card to the front if the chest can be opened.</summary>
    public override CardNews GetNews(CarouselItemType card) => DailyTasks.Get().IsChestDue ? CardNews.Prize : CardNews.Open;
}
