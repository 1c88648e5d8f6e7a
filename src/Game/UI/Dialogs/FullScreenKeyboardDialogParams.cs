using Studio.Engine;

namespace Studio.Game;

/// <summary>What may be typed, and what stands there at first.</summary>
public sealed class FullScreenKeyboardDialogParams : BaseDialogParams<KeyboardEntryResult>
{
    public InputKind KeyboardType { get; init; }

    /// <summary>The most characters; 0 is no limit.</summary>
    public int MaxLength { get; init; }

    public string InitialText { get; init; } = "";
}
