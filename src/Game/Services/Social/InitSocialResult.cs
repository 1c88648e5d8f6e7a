namespace Studio.Game;

/// <summary>The reply of the social service at the start of the game.</summary>
public sealed class InitSocialResult : ServiceReply
{
    /// <summary>True if the player is new to the service.</summary>
    public bool IsNew { get; set; }

    public PlayerProfile? Me { get; set; }

    public List<PlayerProfile> Friends { get; set; } = [];

    public List<long> Bots { get; set; } = [];

    /// <summary>The whole reply. Each manager reads its own section.</summary>
    public Dictionary<string, object?> RawResponse { get; set; } = [];
}
