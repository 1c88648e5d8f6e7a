namespace Studio.Game;

/// <summary>An entry of a leaderboard.</summary>
public sealed class LeaderboardRecord
{
    public long PlayerId { get; init; }

    public long Score { get; init; }

    /// <summary>The position on the leaderboard, from 0.</summary>
    public int Position { get; init; }

    /// <summary>Null if the service no longer knows the player.</summary>
    public PlayerProfile? LoadedProfile { get; init; }
}
