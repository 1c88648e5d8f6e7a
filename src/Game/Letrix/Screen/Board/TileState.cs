namespace Studio.Game;

/// <summary>The look of a tile of the word game.</summary>
public enum TileState
{
    Normal,

    /// <summary>The next letter goes here.</summary>
    Highlighted,
    Correct,
    InWord,
    NotUsed,
}
