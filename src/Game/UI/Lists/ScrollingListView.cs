using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// A long scrolling list with one kind of row. In a layout, it is the class of a list: <c>&lt;RecyclingList class="ScrollingListView"&gt;&lt;TeamRow
/// id="ListItemPrefab"/&gt;&lt;/RecyclingList&gt;</c>.
/// </summary>
public sealed class ScrollingListView : Component, IListDelegate
{
    public ListCellItem ListItemPrefab = null!;

    private readonly List<ListCellData> _cellData = [];

    public CellHeightDelegate? CellHeightCallback { get; set; }

    /// <summary>Returns how many cells are placed side by side in this cell's line. Defaults to the list's number of columns.</summary>
    public Func<ListCellData, int>? CellsInLineCallback { get; set; }

    public RecyclingList Scroller => field ??= GetComponent<RecyclingList>()!;

    public int GetNumberOfCells(RecyclingList list) => _cellData.Count;

    public float GetCellViewSize(RecyclingList list, int dataIndex) =>
        CellHeightCallback?.Invoke(_cellData[dataIndex]) is > 0 and var height ? height : ListItemPrefab.CellHeight;

    public int GetCellsInLine(RecyclingList list, int dataIndex) => CellsInLineCallback?.Invoke(_cellData[dataIndex]) ?? list.Columns;

    public RecyclingCell GetCellView(RecyclingList list, int dataIndex, int cellIndex)
    {
        var view = (ListCellItem)list.GetCellView(ListItemPrefab);
        view.SetData(_cellData[dataIndex], this);
        return view;
    }

    /// <summary>Must be called before the first <see cref="Populate"/>.</summary>
    public void Init()
    {
        ListItemPrefab.SceneObject.SetActive(false);
        Scroller.Delegate = this;
    }

    /// <summary>Replaces all rows. Scrolls to the top, or keeps the scroll position if <paramref name="staysInPlace"/> is true.</summary>
    public void Populate(IEnumerable<ListCellData> cells, bool staysInPlace = false)
    {
        _cellData.Clear();
        foreach (var cell in cells)
        {
            cell.CellIndex = _cellData.Count;
            _cellData.Add(cell);
        }

        float position = staysInPlace ? Scroller.ScrollPosition : 0;
        Scroller.Reload(staysInPlace ? Scroller.NormalizedPosition : 0);
        Scroller.ScrollPosition = MathF.Min(position, Scroller.ScrollSize);
    }

    /// <summary>Redraws the visible rows.</summary>
    public void Refresh()
    {
        foreach (var cell in Scroller.VisibleViews.OfType<ListCellItem>().ToList())
        {
            cell.Refresh();
        }
    }

    public void SnapToCell(int index, Action? callback = null)
    {
        Scroller.JumpTo(index);
        callback?.Invoke();
    }
}
