namespace Studio.Game;

/// <summary>Parameters of <see cref="ATTBackgroundPromptDialog"/>. The result is true if the player allows tracking.</summary>
public sealed class ATTBackgroundPromptDialogParams : BaseDialogParams<bool>
{
    public ATTBackgroundPromptDialogParams() => IsSystemDialog = true;

    /// <summary>Where in the game the prompt is shown, for analytics.</summary>
    public required string Context { get; init; }
}
