namespace Studio.Game;

/// <summary>What the social service tells when the game starts.</summary>
public sealed class InitSocialResult : ServiceReply
{
    /// <summary>The player has never been here before.</summary>
    public bool IsNew { get; set; }

    public PlayerProfile? Me { get; set; }

    public List<PlayerProfile> Friends { get; set; } = [];

    public List<long> Bots { get; set; } = [];

    /// <summary>The whole answer, in which each part of the service finds its own section.</summary>
    public Dictionary<string, object?> RawResponse { get; set; } = [];
}
