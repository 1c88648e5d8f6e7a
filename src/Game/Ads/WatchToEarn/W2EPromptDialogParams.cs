namespace Studio.Game;

/// <summary>Parameters of <see cref="W2EPromptDialog"/>. The result is true if the player wants to watch the video.</summary>
public sealed class W2EPromptDialogParams : BaseDialogParams<bool>
{
    public required Grant Grant { get; init; }
}
