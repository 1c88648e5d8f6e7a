namespace Studio.Game;

/// <summary>How a sign-in with a partner's account ended.</summary>
public abstract class PartnerConnectResult
{
    public bool Successful { get; set; }

    /// <summary>The player has not signed in there.</summary>
    public bool DidCancel { get; set; }

    public string FullName { get; set; } = "";

    public UserAccount? NewUserAccount { get; set; }

    public bool IsNewAccount { get; set; }

    public int ErrorCode { get; set; }

    /// <summary>The game belongs to another player from now on, and starts anew.</summary>
    public bool DidSwitchAccounts { get; set; }

    /// <summary>Takes over what the services say to the account.</summary>
    public void Conclude(AccountReply reply) =>
        (Successful, ErrorCode, IsNewAccount, DidSwitchAccounts, NewUserAccount) =
        (reply.Successful, reply.ErrorCode, reply.IsNewAccount, reply.DidSwitchAccounts, reply.UpdatedUserAccount);
}
