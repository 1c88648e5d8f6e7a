namespace Studio.Game;

/// <summary>Parameters of <see cref="ATTSoftPromptDialog"/>. The result is true if the device may ask for permission.</summary>
public sealed class ATTSoftPromptDialogParams : BaseDialogParams<bool>
{
    public ATTSoftPromptDialogParams() => IsSystemDialog = true;
}
