namespace Studio.Game;

/// <summary>Parameters of <see cref="LetrixBoardStatsDialog"/>.</summary>
public sealed class LetrixBoardStatsDialogParams() : LetrixWordDialogParams(nameof(LetrixBoardStatsDialog));
