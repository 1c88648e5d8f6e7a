namespace Studio.Game;

// What events have won that have ended.
public sealed partial class HomeTabContent
{
    /// <summary>Hands out all prizes, one after another; true when there were some.</summary>
    private async Task<bool> HandOutEventPrizes()
    {
        var boards = DailyLeaderboardManager.IsFeatureUnlocked ? ServiceLocator.DailyLeaderboardManager.Prizes : null;
        IEventPrizes?[] all = [boards, .. ScoreEventManager.All.Select(events => events.Prizes), ServiceLocator.SeasonalAchievements.Prizes, ServiceLocator.WeekEvents];
        IEventPrizes[] desks = [.. all.OfType<IEventPrizes>()];
        await Task.WhenAny(Task.WhenAll(desks.Select(desk => desk.Look())), App.Waits.Seconds(PrizePatience));
        if (!HasAttention || !Array.Exists(desks, desk => desk.Count > 0))
        {
            return false;
        }

        foreach (var desk in desks)
        {
            await desk.HandOut();
        }

        return true;
    }
}
