using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A long scrolling grid. In a layout, it is the class of a list: <c>&lt;RecyclingList class="ScrollingGridView" cellsPerRow="3"
/// rowHeight="220"&gt;&lt;Row class="GridRowItem" id="RowPrefab"&gt;&lt;BadgeCell id="CanonicalItem"/&gt;&lt;/Row&gt;&lt;/RecyclingList&gt;</c>.
/// </summary>
public sealed class ScrollingGridView : Component, IListDelegate
{
    public int CellsPerRow = 3;
    public float RowHeight = 200;

    /// <summary>The row from the layout, with a single cell.</summary>
    public GridRowItem RowPrefab = null!;

    private readonly List<GridRowData> _rowData = [];

    /// <summary>The row with all its cells. The grid shows copies of it.</summary>
    public GridRowItem GeneratedPrefab { get; private set; } = null!;

    public RecyclingList Scroller => field ??= GetComponent<RecyclingList>()!;

    public int GetNumberOfCells(RecyclingList list) => _rowData.Count;

    public float GetCellViewSize(RecyclingList list, int dataIndex) => RowHeight;

    public RecyclingCell GetCellView(RecyclingList list, int dataIndex, int cellIndex)
    {
        var view = (GridRowItem)list.GetCellView(GeneratedPrefab);
        view.SetData(_rowData[dataIndex], this);
        return view;
    }

    /// <summary>Must be called before the first <see cref="Populate"/>.</summary>
    public void Init()
    {
        GeneratedPrefab.Live()?.SceneObject.Destroy();
        GeneratedPrefab = RowPrefab.SceneObject.Clone(RowPrefab.SceneObject.Parent).GetComponent<GridRowItem>()!;
        GeneratedPrefab.SceneObject.SetActive(false);
        GeneratedPrefab.SpawnItems(CellsPerRow);
        RowPrefab.SceneObject.SetActive(false);
        Scroller.Delegate = this;
    }

    /// <summary>Replaces all cells, and scrolls to the top.</summary>
    public void Populate(IEnumerable<GridCellData> cells)
    {
        _rowData.Clear();
        foreach (var row in cells.Chunk(CellsPerRow))
        {
            var data = new GridRowData { RowIndex = _rowData.Count };
            data.CellData.AddRange(row);
            _rowData.Add(data);
        }

        Scroller.Reload();
    }

    public void SnapToCell(int index, Action? callback = null)
    {
        Scroller.JumpTo(index);
        callback?.Invoke();
    }
}
