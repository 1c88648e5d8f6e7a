namespace Studio.Game;

/// <summary>Tells to which account a link for a new password belongs.</summary>
public sealed class LinkAccountReply : ServiceReply
{
    /// <summary>The address that opens the account; empty when the link is over.</summary>
    public string Email { get; set; } = "";
}
