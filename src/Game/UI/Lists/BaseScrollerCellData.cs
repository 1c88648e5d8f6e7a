namespace Studio.Game;

/// <summary>What a cell shows in a list with several kinds of cells.</summary>
public class BaseScrollerCellData
{
    /// <summary>The kind of cell; each list numbers its own.</summary>
    public int type;
}
