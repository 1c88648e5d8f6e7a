namespace Studio.Game;

// What events have won that have ended: one way for all, from the last match to the moment in which the player sees the prize.
public sealed partial class GameEventManager
{
    /// <summary>How long the player waits for the services. A prize that comes later waits at its button or card.</summary>
    private const double Patience = 3;

    /// <summary>What is paid, and not seen yet.</summary>
    public UnseenPrizes Unseen { get; } = new();

    private IEnumerable<IEventPrizes> Desks => GameFeatures.Prizes.SelectMany(feature => feature.Prizes).Prepend(Unseen);

    /// <summary>A prize waits for the player, as far as the game knows.</summary>
    public bool HasPrizes => Desks.Any(desk => desk.Count > 0);

    /// <summary>What has a dialog of its own, such as goals, joins them.</summary>
    private bool HasSeveralEnded => Desks.Where(desk => desk.Count > 0).Sum(desk => desk.Ended) > 1;

    /// <summary>Asks how all events have ended, side by side.</summary>
    public Task LookForPrizes() => Task.WhenAll(Desks.Select(desk => desk.Look()));

    /// <summary>Whether a prize waits for the player, as far as the services tell in time.</summary>
    public async Task<bool> ArePrizesDue()
    {
        await GameApp.Current.Waits.AtMost(Patience, LookForPrizes());
        return HasPrizes;
    }

    /// <summary>Hands out all prizes that wait. Of several events that have ended the player hears at once.</summary>
    /// <param name="isPlayerHere">The player can be spoken to. It is asked before each prize.</param>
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

    /// <summary>Counts the matches that are over, and tells the services of all points.</summary>
    public async Task CountAll()
    {
        await ServiceLocator.Zomper.CountFinishedMatches();
        await SendPoints();
    }
}
