namespace Studio.Game;

/// <summary>An entry of a leaderboard.</summary>
public sealed record EventLeaderboardMember
{
    public long PlayerId { get; init; }

    /// <summary>The place, from 0.</summary>
    public int Rank { get; init; }

    public int Score { get; init; }

    /// <summary>Returns null if the entry has no player.</summary>
    public static EventLeaderboardMember? Parse(Dictionary<string, object?> raw, int rank) =>
        raw.SafeGetLong("PlayerId", -1) is >= 0 and var id ? new() { PlayerId = id, Rank = rank, Score = raw.SafeGetInt("Score", -1) } : null;
}
