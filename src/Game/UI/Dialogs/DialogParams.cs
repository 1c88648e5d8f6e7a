namespace Studio.Game;

/// <summary>The request for a dialog that needs to know nothing, and answers yes or no if anything.</summary>
public sealed class DialogParams : BaseDialogParams<bool>
{
    /// <param name="dialog">The dialog's class.</param>
    public DialogParams(string dialog) => AssetName = "UI/Dialogs/" + dialog;
}
