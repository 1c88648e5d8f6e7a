namespace Studio.Game;

/// <summary>One place of the board: its tile and what stands on it.</summary>
public sealed class GameBoardTileState
{
    public required LetrixGameBoardTile tileInstance { get; init; }

    public string letter { get; set; } = "";

    /// <summary>The word's own letter stands here, and typing passes it over.</summary>
    public bool lockedIn { get; set; }
}
