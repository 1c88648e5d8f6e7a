namespace Studio.Game;

/// <summary>Contains the player's updated profile.</summary>
public sealed class UpdateScreenNameResult : ServiceReply
{
    public PlayerProfile? Me { get; set; }
}
