namespace Studio.Game;

/// <summary>The row data of <see cref="LobbyLetrixCellView"/>.</summary>
public sealed class LobbyLetrixCellData : BaseScrollerCellData;
