namespace Studio.Game;

/// <summary>Who plays: so far, the session tokens that services know the player by.</summary>
public sealed class UserAccountManager
{
    /// <summary>The active user account's token, or null.</summary>
    public string? UserSessionToken { get; set; }

    /// <summary>The active game account's token, or null.</summary>
    public string? GameSessionToken { get; set; }
}
