namespace Studio.Game;

/// <summary>The request for a dialog that needs to know nothing, and answers yes or no if anything.</summary>
public sealed class DialogParams<TDialog> : BaseDialogParams<bool> where TDialog : BaseDialog
{
    public DialogParams() => AssetName = "UI/Dialogs/" + typeof(TDialog).Name;
}
