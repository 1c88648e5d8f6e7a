namespace Studio.Game;

/// <summary>What the leagues answered.</summary>
public sealed class LeagueReply : ServiceReply
{
    /// <summary>The player's own profile as it is now.</summary>
    public PlayerProfile? MyUpdatedState { get; set; }
}
