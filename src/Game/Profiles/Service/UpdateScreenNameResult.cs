namespace Studio.Game;

/// <summary>Brings the player's profile as it is after a change.</summary>
public sealed class UpdateScreenNameResult : ServiceReply
{
    public PlayerProfile? Me { get; set; }
}
