namespace Studio.Game;

/// <summary>A reply of the league service.</summary>
public sealed class LeagueReply : ServiceReply
{
    /// <summary>The player's updated profile.</summary>
    public PlayerProfile? MyUpdatedState { get; set; }
}
