namespace Studio.Game;

/// <summary>Where the player stood on a board.</summary>
/// <param name="Board">The board.</param>
/// <param name="Score">What the player had.</param>
/// <param name="Rank">The place, counted from 0; -1 for none.</param>
public readonly record struct DailyBoardStand(DailyBoard Board, int Score, int Rank);
