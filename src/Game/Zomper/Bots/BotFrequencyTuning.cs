namespace Studio.Game;

/// <summary>How often the match service is asked for a bot instead of a person. The remote configuration can override the defaults.</summary>
public static class BotFrequencyTuning
{
    private const string ConfigurationKey = "bot_quickmatch_tuning";

    /// <summary>Minimum number of hours between two bot matches.</summary>
    public static int QuickplayBotHours => Settings.SafeGetInt("quick_play_bot_hours", 6);

    /// <summary>True if a match against a person is required between two bot matches.</summary>
    public static bool RequireHuman => Settings.SafeGetBool("require_human_between_bots");

    public static int MaxScheduledBots => Settings.SafeGetInt("max_scheduled_bots", 25);

    private static Dictionary<string, object?> Settings => Json.ReadObject(ServiceLocator.RemoteConfiguration.GetString(ConfigurationKey, "")) ?? [];
}
