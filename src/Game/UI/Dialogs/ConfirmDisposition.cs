namespace Studio.Game;

/// <summary>The tone of a question. A warning has a red button.</summary>
public enum ConfirmDisposition
{
    Unknown,
    Neutral,
    Positive,
    Warning,
}
