namespace Studio.Game;

/// <summary>How often the match service is asked for a bot instead of a person.</summary>
public static class BotFrequencyTuning
{
    /// <summary>Hours since the player's last bot match.</summary>
    public const int QuickplayBotHours = 6;

    /// <summary>Two bots never follow each other.</summary>
    public const bool RequireHuman = false;

    public const int MaxScheduledBots = 25;
}
