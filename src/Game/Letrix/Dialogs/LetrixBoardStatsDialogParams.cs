namespace Studio.Game;

/// <summary>Asks for the statistics of a board.</summary>
public sealed class LetrixBoardStatsDialogParams() : LetrixWordDialogParams(nameof(LetrixBoardStatsDialog));
