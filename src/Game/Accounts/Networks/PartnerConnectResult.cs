namespace Studio.Game;

/// <summary>The result of signing in with a partner's account.</summary>
public abstract class PartnerConnectResult
{
    public bool Successful { get; set; }

    /// <summary>True if the player has cancelled the partner's sign-in.</summary>
    public bool DidCancel { get; set; }

    public string FullName { get; set; } = "";

    public UserAccount? NewUserAccount { get; set; }

    public bool IsNewAccount { get; set; }

    public int ErrorCode { get; set; }

    /// <summary>True if another account is active now, so the game must restart.</summary>
    public bool DidSwitchAccounts { get; set; }

    /// <summary>Copies the answer of the identity service.</summary>
    public void Conclude(AccountReply reply) =>
        (Successful, ErrorCode, IsNewAccount, DidSwitchAccounts, NewUserAccount) =
        (reply.Successful, reply.ErrorCode, reply.IsNewAccount, reply.DidSwitchAccounts, reply.UpdatedUserAccount);
}
