namespace Studio.Game;

/// <summary>Asks for what stands behind the device's question whether the player may be tracked. The answer is the player's.</summary>
public sealed class ATTBackgroundPromptDialogParams : BaseDialogParams<bool>
{
    public ATTBackgroundPromptDialogParams() => IsSystemDialog = true;

    /// <summary>The moment of the game, for analytics.</summary>
    public required string Context { get; init; }
}
