namespace Studio.Engine;

/// <summary>Tells a list what it shows.</summary>
public interface IListDelegate
{
    int GetNumberOfCells(RecyclingList list);

    /// <summary>The height of a cell, or its width in a horizontal list.</summary>
    float GetCellViewSize(RecyclingList list, int dataIndex);

    /// <summary>A view from <see cref="RecyclingList.GetCellView"/>, filled with the data of an index; null leaves its place empty.</summary>
    RecyclingCell? GetCellView(RecyclingList list, int dataIndex, int cellIndex);
}
