namespace Studio.Game;

// What events have won that have ended.
public sealed partial class HomeTabContent
{
    /// <summary>Hands out all prizes, one after another; true when there were some.</summary>
    private async Task<bool> HandOutEventPrizes()
    {
        var boards = DailyLeaderboardManager.IsFeatureUnlocked ? ServiceLocator.DailyLeaderboardManager?.Prizes : null;
        var week = ServiceLocator.WeekEvents;
        IEventPrizes?[] all = [boards, .. ScoreEventManager.All.Select(events => events.Prizes), ServiceLocator.SeasonalAchievements?.Prizes, week?.Prizes];
        IEventPrizes[] desks = [.. all.OfType<IEventPrizes>()];
        await Task.WhenAny(Task.WhenAll(desks.Select(desk => desk.Look())), App.Waits.Seconds(PrizePatience));
        if (!(week is { Waiting: > 0 } || Array.Exists(desks, desk => desk.Count > 0)) || !HasAttention)
        {
            return false;
        }

        foreach (var desk in desks)
        {
            await desk.HandOut();
        }

        await (week?.HandOutAll() ?? Task.CompletedTask);
        return true;
    }
}
