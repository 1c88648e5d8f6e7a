namespace Studio.Game;

/// <summary>What comes of connecting the player's profile with the network.</summary>
public sealed class FacebookConnectResult : ServiceReply
{
    /// <summary>The player has signed in there.</summary>
    public bool PlayerApproved { get; set; } = true;

    /// <summary>The network's user has another profile already: the player must confirm that this one takes its place.</summary>
    public bool RequiresConfirm { get; set; }

    public PlayerProfile? ExistingUser { get; set; }

    public PlayerProfile? NewProfile { get; set; }

    public List<PlayerProfile> NewFriends { get; set; } = [];

    public FacebookUser? Me { get; set; }
}
