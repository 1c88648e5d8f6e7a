namespace Studio.Game;

/// <summary>A player wants to come into a team.</summary>
public sealed record TeamJoinRequest(long PlayerId)
{
    /// <summary>Gives null for a request of nobody.</summary>
    public static TeamJoinRequest? Parse(Dictionary<string, object?> raw) => raw.SafeGetLong("PlayerId") is >= 0 and var id ? new(id) : null;
}
