namespace Studio.Game;

/// <summary>What the player has chosen in the settings. So far that is the language.</summary>
public sealed class PlayerPreferencesManager
{
    /// <summary>For example "en-US".</summary>
    public string Locale { get; set; } = "en-US";
}
