namespace Studio.Game;

/// <summary>The service's rules for the matches of one format.</summary>
public sealed class FormatConfiguration
{
    public string FormatName { get; set; } = "";

    /// <summary>True if bots are allowed.</summary>
    public bool BotsEnabled { get; set; }

    /// <summary>True if every new match is against a bot.</summary>
    public bool BotsDefaulted { get; set; }

    public bool EnableExpiry { get; set; }

    /// <summary>Seconds from the last move until the match expires.</summary>
    public int ExpirySeconds { get; set; }

    /// <summary>When the player whose turn it is gets reminders, in seconds after the last move.</summary>
    public List<int> ExpiryReminders { get; set; } = [];

    public static FormatConfiguration Parse(Dictionary<string, object?> json) => new()
    {
        FormatName = json.SafeGetString("FormatName"),
        BotsEnabled = json.SafeGetBool("BotsEnabled"),
        BotsDefaulted = json.SafeGetBool("BotsDefaulted"),
        EnableExpiry = json.SafeGetBool("EnableExpiry"),
        ExpirySeconds = json.SafeGetInt("ExpirySeconds"),
        ExpiryReminders = json.SafeGetIntList("ExpiryNotifications") ?? [],
    };
}
