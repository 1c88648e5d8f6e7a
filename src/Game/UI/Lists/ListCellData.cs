namespace Studio.Game;

/// <summary>The data of a row in a <see cref="ScrollingListView"/>.</summary>
public class ListCellData
{
    /// <summary>The row's index, set by the list.</summary>
    public int CellIndex { get; set; }
}
