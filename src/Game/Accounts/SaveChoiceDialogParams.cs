namespace Studio.Game;

/// <summary>The records to choose from. The answer is true for this device's; null without one.</summary>
public sealed class SaveChoiceDialogParams : BaseDialogParams<bool?>
{
    public SaveChoiceDialogParams()
    {
        IsSystemDialog = true;
    }

    public required Player Here { get; init; }

    public required Player Elsewhere { get; init; }
}
