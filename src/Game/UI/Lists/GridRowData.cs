namespace Studio.Game;

/// <summary>The cells of one row of a grid.</summary>
public sealed class GridRowData
{
    public List<GridCellData> CellData { get; } = [];

    public int RowIndex { get; init; }
}
