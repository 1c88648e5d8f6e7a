namespace Studio.Game;

/// <summary>A player's request to join a team.</summary>
public sealed record TeamJoinRequest(long PlayerId)
{
    /// <summary>Returns null if the player's id is invalid.</summary>
    public static TeamJoinRequest? Parse(Dictionary<string, object?> raw) => raw.SafeGetLong("PlayerId") is >= 0 and var id ? new(id) : null;
}
