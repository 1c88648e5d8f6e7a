namespace Studio.Game;

/// <summary>The data of a cell in a list with several kinds of cells.</summary>
public class BaseScrollerCellData
{
    /// <summary>The kind of cell. Each list defines its own numbers.</summary>
    public int type;
}
