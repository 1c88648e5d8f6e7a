namespace Studio.Game;

/// <summary>Explains the benefits of tracking before the device asks for permission.</summary>
public sealed class ATTSoftPromptDialog : BaseDialog<ATTSoftPromptDialogParams>
{
    public static Task<bool> Display() => new ATTSoftPromptDialogParams().Open();

    private void OnConfirmClicked()
    {
        Parameters.Result = true;
        Close();
    }
}
