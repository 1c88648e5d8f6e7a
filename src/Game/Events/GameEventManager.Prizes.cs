namespace Studio.Game;

// The prizes of events that have ended. All features use the same steps, from counting the last match to showing the prize.
public sealed partial class GameEventManager
{
    /// <summary>
    /// How long the player waits for the services, in seconds. Prizes that are found later stay pending at the event's button or card.
    /// </summary>
    private const double Patience = 3;

    /// <summary>Prizes that were granted, but that the player hasn't seen yet.</summary>
    public UnseenPrizes Unseen { get; } = new();

    private IEnumerable<IEventPrizes> Desks => GameFeatures.Prizes.SelectMany(feature => feature.Prizes).Prepend(Unseen);

    /// <summary>Whether prizes are pending, as far as the game knows.</summary>
    public bool HasPrizes => Desks.Any(desk => desk.Count > 0);

    /// <summary>Whether several events with prizes have ended. Prizes that otherwise have their own dialog, such as goals, are included.</summary>
    private bool HasSeveralEnded => Desks.Where(desk => desk.Count > 0).Sum(desk => desk.Ended) > 1;

    /// <summary>Requests the results of all events in parallel.</summary>
    public Task LookForPrizes() => Task.WhenAll(Desks.Select(desk => desk.Look()));

    /// <summary>Returns whether prizes are pending, as far as the services have answered in time.</summary>
    public async Task<bool> ArePrizesDue()
    {
        await GameApp.Current.Waits.AtMost(Patience, LookForPrizes());
        return HasPrizes;
    }

    /// <summary>Hands out all pending prizes. If several events have ended, they are shown together.</summary>
    /// <param name="isPlayerHere">Returns whether dialogs can be shown to the player. Called before each prize.</param>
    public async Task HandOutPrizes(Func<bool> isPlayerHere)
    {
        if (isPlayerHere() && HasSeveralEnded)
        {
            foreach (var desk in Desks)
            {
                await desk.PayEnded();
            }
        }

        foreach (var desk in Desks)
        {
            await desk.HandOut(isPlayerHere);
        }
    }

    /// <summary>Counts all finished matches and sends all due points.</summary>
    public async Task CountAll()
    {
        await ServiceLocator.Zomper.CountFinishedMatches();
        await SendPoints();
    }
}
