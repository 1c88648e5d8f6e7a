namespace Studio.Game;

/// <summary>Where a match found the player on a board.</summary>
/// <param name="MatchId">The match.</param>
/// <param name="Board">The board.</param>
/// <param name="Score">What the player had.</param>
/// <param name="Rank">The place, counted from 0; -1 for none.</param>
public readonly record struct DailyBoardStand(string MatchId, DailyBoard Board, int Score, int Rank);
