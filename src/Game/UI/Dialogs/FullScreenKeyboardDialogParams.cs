using Studio.Engine;

namespace Studio.Game;

/// <summary>Parameters of <see cref="FullScreenKeyboardDialog"/>.</summary>
public sealed class FullScreenKeyboardDialogParams : BaseDialogParams<KeyboardEntryResult>
{
    public InputKind KeyboardType { get; init; }

    /// <summary>Maximum number of characters; 0 for no limit.</summary>
    public int MaxLength { get; init; }

    public string InitialText { get; init; } = "";
}
