namespace Studio.Game;

/// <summary>The text that the player typed, and whether they submitted it.</summary>
public sealed class KeyboardEntryResult
{
    public bool DidSubmit { get; set; }

    public string TextEntry { get; set; } = "";
}
