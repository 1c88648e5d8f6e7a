namespace Studio.Game;

// What events have won that have ended.
public sealed partial class HomeTabContent
{
    /// <summary>Hands out all prizes, one after another; true when there were some.</summary>
    private async Task<bool> HandOutEventPrizes()
    {
        EventPrizes<ScoreEventPrize>[] desks = [.. ScoreEventManager.All.Select(events => events.Prizes)];
        var week = ServiceLocator.WeekEvents;
        await Task.WhenAny(Task.WhenAll(desks.Select(desk => desk.Look()).Append(week?.Prizes.Look() ?? Task.CompletedTask)), App.Waits.Seconds(PrizePatience));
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
