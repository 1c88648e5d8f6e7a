namespace Studio.Game;

// What events have won that have ended.
public sealed partial class HomeTabContent
{
    /// <summary>Hands out all prizes, one after another; true when there were some.</summary>
    private async Task<bool> HandOutEventPrizes()
    {
        var boards = DailyLeaderboardManager.IsFeatureUnlocked ? ServiceLocator.DailyLeaderboardManager?.Prizes : null;
        EventPrizes<ScoreEventPrize>[] desks = [.. ScoreEventManager.All.Select(events => events.Prizes)];
        var week = ServiceLocator.WeekEvents;
        Task?[] looks = [boards?.Look(), week?.Prizes.Look(), .. desks.Select(desk => desk.Look())];
        await Task.WhenAny(Task.WhenAll(looks.OfType<Task>()), App.Waits.Seconds(PrizePatience));
        if (!(boards is { Count: > 0 } || week is { Waiting: > 0 } || Array.Exists(desks, desk => desk.Count > 0)) || !HasAttention)
        {
            return false;
        }

        await (boards?.HandOut() ?? Task.CompletedTask);
        foreach (var desk in desks)
        {
            await desk.HandOut();
        }

        await (week?.HandOutAll() ?? Task.CompletedTask);
        return true;
    }
}
