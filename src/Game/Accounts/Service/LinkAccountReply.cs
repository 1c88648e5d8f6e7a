namespace Studio.Game;

/// <summary>Contains the account that a password-reset link belongs to.</summary>
public sealed class LinkAccountReply : ServiceReply
{
    /// <summary>The e-mail address of the account. Empty if the link has expired.</summary>
    public string Email { get; set; } = "";
}
