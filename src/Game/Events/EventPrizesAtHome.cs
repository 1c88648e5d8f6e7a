namespace Studio.Game;

/// <summary>What events have won that have ended is handed out at home.</summary>
internal static class EventPrizesAtHome
{
    /// <summary>Nobody waits longer for the services: a prize that comes later waits at its button or card.</summary>
    private const double Patience = 3;

    private static IEventPrizes[] Desks =>
    [
        .. DailyLeaderboardManager.IsFeatureUnlocked ? [ServiceLocator.DailyLeaderboardManager.Prizes] : Array.Empty<IEventPrizes>(),
        .. ScoreEventManager.All.Select(events => events.Prizes),
        ServiceLocator.SeasonalAchievements.Prizes,
        ServiceLocator.WeekEvents,
    ];

    public static async Task<bool> AreDue()
    {
        var desks = Desks;
        await Task.WhenAny(Task.WhenAll(desks.Select(desk => desk.Look())), GameApp.Current.Waits.Seconds(Patience));
        return Array.Exists(desks, desk => desk.Count > 0);
    }

    /// <summary>Hands out all prizes, one after another.</summary>
    public static async Task HandOut()
    {
        foreach (var desk in Desks)
        {
            await desk.HandOut();
        }
    }
}
