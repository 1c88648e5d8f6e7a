namespace Studio.Game;

/// <summary>A reply of the identity service that contains an account.</summary>
public sealed class AccountReply : ServiceReply
{
    public UserAccount? UpdatedUserAccount { get; set; }

    /// <summary>The account's game account in this app.</summary>
    public GameAccount? NewGameAccount { get; set; }

    /// <summary>True if another account is active now, so the game must restart.</summary>
    public bool DidSwitchAccounts { get; set; }

    /// <summary>True if the partner's user had no account before.</summary>
    public bool IsNewAccount { get; set; }

    /// <inheritdoc cref="IdentifyUserResult.PlayerOverrides"/>
    public string PlayerOverrides { get; set; } = "";
}
