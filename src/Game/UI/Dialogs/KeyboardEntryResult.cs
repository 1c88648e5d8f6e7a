namespace Studio.Game;

/// <summary>What the player typed, and whether it was meant to be sent.</summary>
public sealed class KeyboardEntryResult
{
    public bool DidSubmit { get; set; }

    public string TextEntry { get; set; } = "";
}
