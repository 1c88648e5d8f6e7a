using Studio.Engine;

namespace Studio.Game;

/// <summary>A cell of a <see cref="ScrollingGridView"/>. It is redrawn whenever its data is set.</summary>
public abstract class GridCellItem : Component
{
    public GridCellData? Data { get; private set; }

    public int RowIndex { get; private set; }

    /// <summary>The cell's index in the whole grid.</summary>
    public int CellIndex { get; private set; }

    public GridRowItem? ContainingRow { get; private set; }

    public ScrollingGridView? ContainingView { get; private set; }

    public virtual void SetData(GridCellData data, int row, int cellIndex, GridRowItem containingRow, ScrollingGridView containingView)
    {
        (Data, RowIndex, CellIndex, ContainingRow, ContainingView) = (data, row, cellIndex, containingRow, containingView);
        OnNewDataReceived();
    }

    public virtual void OnNewDataReceived() { }
}
