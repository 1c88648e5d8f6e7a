/*
 * Adds the social services to the locator as typed properties. Each one passes only its type to
 * Get and Set, so the type alone tells the services apart.
 */
namespace Studio.Game;

public static partial class ServiceLocator
{
    public static GameLeagueManager Leagues { get => Get<GameLeagueManager>(); set => Set(value); }

    public static GameProfileManager GameProfileManager { get => Get<GameProfileManager>(); set => Set(value); }

    public static GameLeaderboardManager GameLeaderboard { get => Get<GameLeaderboardManager>(); set => Set(value); }

    /// <summary>
    /// EventHudButton's badge allows for null here and then counts no chests.
    /// </summary>
    public static WeekEventManager WeekEvents { get => Get<WeekEventManager>(); set => Set(value); }

    public static GameEventManager Events { get => Get<GameEventManager>(); set => Set(value); }

    public static GameTeamManager Teams { get => Get<GameTeamManager>(); set => Set(value); }

    public static GameChatManager Chat { get => Get<GameChatManager>(); set => Set(value); }

    public static TeamEventManager TeamEventManager { get => Get<TeamEventManager>(); set => Set(value); }

    public static ImageCache ImageCache { get => Get<ImageCache>(); set => Set(value); }
}
