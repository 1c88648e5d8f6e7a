namespace Studio.Game;

/// <summary>A player's place in the word game's leaderboard, from 1.</summary>
public sealed record LetrixLeaderboardCellData(PlayerProfile PlayerProfile, int Score, int Rank);
