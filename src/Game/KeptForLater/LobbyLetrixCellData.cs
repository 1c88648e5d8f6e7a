namespace Studio.Game;

/// <summary>The row of the word of the day.</summary>
public sealed class LobbyLetrixCellData : BaseScrollerCellData;
