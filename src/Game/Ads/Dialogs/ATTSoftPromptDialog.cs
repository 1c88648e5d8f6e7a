namespace Studio.Game;

/// <summary>Says what tracking is good for, before the device asks for permission.</summary>
public sealed class ATTSoftPromptDialog : BaseDialog<ATTSoftPromptDialogParams>
{
    public static Task<bool> Display() => new ATTSoftPromptDialogParams().Open();

    private void OnConfirmClicked()
    {
        Parameters.Result = true;
        Close();
    }
}
