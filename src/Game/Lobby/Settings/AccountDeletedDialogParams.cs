namespace Studio.Game;

/// <summary>Parameters of <see cref="AccountDeletedDialog"/>. The result is true once the player has confirmed the message.</summary>
public sealed class AccountDeletedDialogParams : BaseDialogParams<bool>
{
    public AccountDeletedDialogParams() => IsSystemDialog = true;

    /// <summary>The prefix of the keys of the dialog's texts.</summary>
    public required string Message { get; init; }
}
