namespace Studio.Game;

/// <summary>The looks of a tile in the word game.</summary>
public enum TileState
{
    Normal,

    /// <summary>The next letter goes here.</summary>
    Highlighted,

    Correct,
    InWord,
    NotUsed,
}
