namespace Studio.Game;

/// <summary>Parameters of a dialog that needs no data, and returns true or false if anything.</summary>
public sealed class DialogParams : BaseDialogParams<bool>
{
    /// <param name="dialog">The name of the dialog's class.</param>
    public DialogParams(string dialog) => AssetName = "UI/Dialogs/" + dialog;
}
