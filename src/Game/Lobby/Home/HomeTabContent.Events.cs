namespace Studio.Game;

// What events have won that have ended.
public sealed partial class HomeTabContent
{
    /// <summary>Hands out all prizes, one after another; true when there were some.</summary>
    private async Task<bool> HandOutEventPrizes()
    {
        if (ServiceLocator.Events is not { } events)
        {
            return false;
        }

        await Task.WhenAny(events.LookForPrizes(), App.Waits.Seconds(PrizePatience));
        if (!HasAttention || !events.HasPrizes)
        {
            return false;
        }

        await events.HandOutPrizes(() => HasAttention);
        return true;
    }
}
