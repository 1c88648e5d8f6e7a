namespace Studio.Game;

/// <summary>How a tile of the word game looks.</summary>
public enum TileState
{
    Normal,

    /// <summary>The next letter goes here.</summary>
    Highlighted,

    Correct,
    InWord,
    NotUsed,
}
