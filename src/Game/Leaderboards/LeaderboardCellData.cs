namespace Studio.Game;

/// <summary>A player's place.</summary>
public sealed class LeaderboardCellData : ListCellData
{
    public required LeaderboardRecord Record { get; init; }
}
