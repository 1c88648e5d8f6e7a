/*
 * Marks the dialog for deleting an account as a system dialog.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="DeleteAccountDialog"/>.</summary>
public sealed class DeleteAccountDialogParams : BaseDialogParams
{
    public DeleteAccountDialogParams() => IsSystemDialog = true;
}
