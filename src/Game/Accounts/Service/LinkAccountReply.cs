namespace Studio.Game;

/// <summary>Tells to which account a link for a new password belongs.</summary>
public sealed class LinkAccountReply : ServiceReply
{
    /// <summary>By which the account is opened; empty when the link is over.</summary>
    public string Email { get; set; } = "";
}
