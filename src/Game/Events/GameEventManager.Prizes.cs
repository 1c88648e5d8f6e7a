namespace Studio.Game;

// What events have won that have ended: one way for all, from the last match to the moment in which the player sees the prize.
public sealed partial class GameEventManager
{
    /// <summary>What is paid, and not seen yet.</summary>
    public UnseenPrizes Unseen { get; } = new();

    /// <summary>All prizes, in the order in which the player hears of them.</summary>
    private IEnumerable<IEventPrizes> Desks =>
    [
        Unseen,
        .. new IEventPrizes?[] { ServiceLocator.DailyLeaderboardManager?.Prizes }.OfType<IEventPrizes>(),
        .. ScoreEventManager.All.Select(events => events.Prizes),
        .. new IEventPrizes?[] { ServiceLocator.RankingChallenge?.Results, ServiceLocator.SeasonalAchievements?.Prizes, ServiceLocator.TeamEventManager?.Prizes, ServiceLocator.WeekEvents }
            .OfType<IEventPrizes>(),
    ];

    /// <summary>Something waits for the player.</summary>
    public bool HasPrizes => Desks.Any(desk => desk.Count > 0);

    /// <summary>Asks how all events have ended, side by side.</summary>
    public Task LookForPrizes() => Task.WhenAll(Desks.Select(desk => desk.Look()));

    /// <summary>Hands out all prizes that wait.</summary>
    /// <param name="isPlayerHere">The player can be spoken to. It is asked before each prize.</param>
    public async Task HandOutPrizes(Func<bool> isPlayerHere)
    {
        foreach (var desk in Desks)
        {
            await desk.HandOut(isPlayerHere);
        }
    }

    /// <summary>Counts the matches that are over, and tells the services of all points; false when they don't answer.</summary>
    public async Task<bool> CountAll()
    {
        return await SendPoints();
    }
}
