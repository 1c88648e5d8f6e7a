namespace Studio.Game;

/// <summary>A player's entry in the word game's leaderboard. Ranks start at 1.</summary>
public sealed record LetrixLeaderboardCellData(PlayerProfile PlayerProfile, int Score, int Rank);
