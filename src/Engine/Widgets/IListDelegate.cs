namespace Studio.Engine;

/// <summary>Tells a list what it shows.</summary>
public interface IListDelegate
{
    int GetNumberOfCells(RecyclingList list);

    /// <summary>The height of a cell, or its width in a horizontal list.</summary>
    float GetCellViewSize(RecyclingList list, int dataIndex);

    /// <summary>How many cells of its kind share a line with a cell; cells of another kind begin a new line.</summary>
    int GetCellsInLine(RecyclingList list, int dataIndex) => list.Columns;

    /// <summary>A view from <see cref="RecyclingList.GetCellView"/>, filled with the data of an index; null leaves its place empty.</summary>
    RecyclingCell? GetCellView(RecyclingList list, int dataIndex, int cellIndex);
}
