namespace Studio.Engine;

/// <summary>Provides the cells of a list.</summary>
public interface IListDelegate
{
    int GetNumberOfCells(RecyclingList list);

    /// <summary>Returns the height of a cell, or its width in a horizontal list.</summary>
    float GetCellViewSize(RecyclingList list, int dataIndex);

    /// <summary>Returns how many cells of this kind share a line. Cells with a different number start a new line.</summary>
    int GetCellsInLine(RecyclingList list, int dataIndex) => list.Columns;

    /// <summary>Returns a view from <see cref="RecyclingList.GetCellView"/>, filled with the data at an index. Null leaves its place empty.</summary>
    RecyclingCell? GetCellView(RecyclingList list, int dataIndex, int cellIndex);
}
