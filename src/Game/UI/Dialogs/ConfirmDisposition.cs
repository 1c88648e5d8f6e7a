namespace Studio.Game;

/// <summary>How a question is meant; a warning has a red button.</summary>
public enum ConfirmDisposition
{
    Unknown,
    Neutral,
    Positive,
    Warning,
}
