namespace Studio.Game;

/// <summary>A position on the board: its tile and letter.</summary>
public sealed class GameBoardTileState(LetrixGameBoardTile tileInstance)
{
    public LetrixGameBoardTile TileInstance { get; } = tileInstance;

    /// <summary>The tile's letter in lower case; empty for none.</summary>
    public string Letter { get; set; } = "";

    /// <summary>True if the tile permanently has the right letter. Typing skips it.</summary>
    public bool LockedIn { get; set; }
}
