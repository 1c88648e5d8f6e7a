namespace Studio.Game;

/// <summary>An answer of the identity service that brings an account.</summary>
public sealed class AccountReply : ServiceReply
{
    public UserAccount? UpdatedUserAccount { get; set; }

    /// <summary>The account's player in this app.</summary>
    public GameAccount? NewGameAccount { get; set; }

    /// <summary>Another player plays now, so the game must start anew.</summary>
    public bool DidSwitchAccounts { get; set; }

    /// <summary>A partner's user was not known before.</summary>
    public bool IsNewAccount { get; set; }

    /// <inheritdoc cref="IdentifyUserResult.PlayerOverrides"/>
    public string PlayerOverrides { get; set; } = "";
}
