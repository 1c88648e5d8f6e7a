namespace Studio.Game;

/// <summary>The service's rules for the matches of one format.</summary>
public sealed class FormatConfiguration
{
    public string FormatName { get; set; } = "";

    public bool EnableExpiry { get; set; }

    /// <summary>Counted from the last move.</summary>
    public int ExpirySeconds { get; set; }
}
