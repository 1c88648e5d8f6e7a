namespace Studio.Game;

/// <summary>Asks whether the device may ask for permission to track the player. The answer is true when it may.</summary>
public sealed class ATTSoftPromptDialogParams : BaseDialogParams<bool>
{
    public ATTSoftPromptDialogParams() => IsSystemDialog = true;
}
