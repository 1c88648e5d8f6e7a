namespace Studio.Game;

/// <summary>One place of a leaderboard.</summary>
public sealed class LeaderboardRecord
{
    public long PlayerId { get; init; }

    public long Score { get; init; }

    /// <summary>The place on the board, counted from 0.</summary>
    public int Position { get; init; }

    /// <summary>Null for a player whom the service doesn't know any more.</summary>
    public PlayerProfile? LoadedProfile { get; init; }
}
