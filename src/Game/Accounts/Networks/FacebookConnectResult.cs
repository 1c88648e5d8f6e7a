namespace Studio.Game;

/// <summary>The result of connecting the player's profile to the network.</summary>
public sealed class FacebookConnectResult : ServiceReply
{
    /// <summary>True if the player has signed in to the network.</summary>
    public bool PlayerApproved { get; set; } = true;

    /// <summary>True if the network account is already connected to another profile. The player must then confirm replacing it.</summary>
    public bool RequiresConfirm { get; set; }

    public PlayerProfile? ExistingUser { get; set; }

    public PlayerProfile? NewProfile { get; set; }

    public List<PlayerProfile> NewFriends { get; set; } = [];

    public FacebookUser? Me { get; set; }
}
