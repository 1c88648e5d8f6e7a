namespace Studio.Game;

/// <summary>The service's rules for the matches of one format.</summary>
public sealed class FormatConfiguration
{
    public string FormatName { get; set; } = "";

    /// <summary>Bots may play.</summary>
    public bool BotsEnabled { get; set; }

    /// <summary>Every new match is one against a bot.</summary>
    public bool BotsDefaulted { get; set; }

    public bool EnableExpiry { get; set; }

    /// <summary>Counted from the last move.</summary>
    public int ExpirySeconds { get; set; }

    /// <summary>When the player to move is reminded, in seconds after the last move.</summary>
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
