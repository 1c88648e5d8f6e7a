namespace Studio.Game;

/// <summary>How often the match service is asked for a bot instead of a person. The remote configuration may say otherwise.</summary>
public static class BotFrequencyTuning
{
    private const string ConfigurationKey = "bot_quickmatch_tuning";

    /// <summary>Hours since the player's last bot match.</summary>
    public static int QuickplayBotHours => Settings.SafeGetInt("quick_play_bot_hours", 6);

    /// <summary>Two bots never follow each other.</summary>
    public static bool RequireHuman => Settings.SafeGetBool("require_human_between_bots");

    public static int MaxScheduledBots => Settings.SafeGetInt("max_scheduled_bots", 25);

    private static Dictionary<string, object?> Settings => Json.ReadObject(ServiceLocator.RemoteConfiguration.GetString(ConfigurationKey, "")) ?? [];
}
