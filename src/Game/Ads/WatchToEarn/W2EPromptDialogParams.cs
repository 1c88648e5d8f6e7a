namespace Studio.Game;

/// <summary>Offers a present for a video. The answer is true when the player wants to watch it.</summary>
public sealed class W2EPromptDialogParams : BaseDialogParams<bool>
{
    public required Grant Grant { get; init; }
}
