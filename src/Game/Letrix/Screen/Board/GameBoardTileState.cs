namespace Studio.Game;

/// <summary>One place of the board: its tile, and what stands there.</summary>
public sealed class GameBoardTileState(LetrixGameBoardTile tileInstance)
{
    public LetrixGameBoardTile TileInstance { get; } = tileInstance;

    /// <summary>The tile's letter in lower case; empty for none.</summary>
    public string Letter { get; set; } = "";

    /// <summary>Holds the right letter for good: typing passes it over.</summary>
    public bool LockedIn { get; set; }
}
