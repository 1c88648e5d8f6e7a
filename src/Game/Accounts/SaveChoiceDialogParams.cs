namespace Studio.Game;

/// <summary>
/// Parameters of <see cref="SaveChoiceDialog"/>: the saves to choose from. The result is true for this device's save, or null without a choice.
/// </summary>
public sealed class SaveChoiceDialogParams : BaseDialogParams<bool?>
{
    public SaveChoiceDialogParams()
    {
        IsSystemDialog = true;
    }

    public required Player Here { get; init; }

    public required Player Elsewhere { get; init; }
}
