namespace Studio.Game;

/// <summary>The data of a <see cref="LeaderboardCell"/>.</summary>
public sealed class LeaderboardCellData : ListCellData
{
    public required LeaderboardRecord Record { get; init; }
}
