namespace Studio.Game;

/// <summary>The answer is true once the player has read the message.</summary>
public sealed class AccountDeletedDialogParams : BaseDialogParams<bool>
{
    public AccountDeletedDialogParams() => IsSystemDialog = true;

    /// <summary>Begins the names of the texts that say what has happened.</summary>
    public required string Message { get; init; }
}
