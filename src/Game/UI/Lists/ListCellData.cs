namespace Studio.Game;

/// <summary>What one row of a <see cref="ScrollingListView"/> shows.</summary>
public class ListCellData
{
    /// <summary>The row's place in the list, which writes it here.</summary>
    public int CellIndex { get; set; }
}
