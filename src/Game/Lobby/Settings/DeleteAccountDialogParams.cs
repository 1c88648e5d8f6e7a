namespace Studio.Game;

/// <summary>Opens the last question before an account is deleted.</summary>
public sealed class DeleteAccountDialogParams : BaseDialogParams
{
    public DeleteAccountDialogParams() => IsSystemDialog = true;
}
