namespace Studio.Game;

/// <summary>Shows the bosses that a player has beaten. There are none yet, so it can't be opened.</summary>
public static class DuelJourneyBossStatsDialog
{
    private static readonly Logger _log = Logger.For(typeof(DuelJourneyBossStatsDialog));

    public static Task Display(PlayerProfile? profile)
    {
        _log.Info($"The bosses that {profile?.PlayerId} has beaten can't be seen yet");
        return Task.CompletedTask;
    }
}
