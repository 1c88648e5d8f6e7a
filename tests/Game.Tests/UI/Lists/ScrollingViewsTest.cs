/*
 * Checks how ScrollingGridView and ScrollingListView fill a RecyclingList with rows. Both are
 * added to the object made by MakeList, receive their prefab, and are initialised before they are
 * populated. The tests then read the visible views of the scroller. TestGridCell and TestListCell
 * serve as contents, and the latter's counter reveals needless rendering.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class ScrollingViewsTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost(108, 192));

    /// <summary>
    /// Seven cells at three per row make rows of 3, 3 and 1. At a height of 100 each, all three
    /// rows fit into the 800 units of the list, so none is missing from the visible views.
    /// </summary>
    [Fact]
    public void Seven_cells_in_rows_of_three_leave_two_places_empty()
    {
        var grid = MakeList().SceneObject.AddComponent<ScrollingGridView>();
        (grid.CellsPerRow, grid.RowHeight) = (3, 100);
        grid.RowPrefab = new SceneObject("Row").AddComponent<GridRowItem>();
        grid.RowPrefab.CanonicalItem = Child(grid.RowPrefab.SceneObject).AddComponent<TestGridCell>();
        grid.Init();
        grid.Populate(Enumerable.Range(0, 7).Select(_ => new GridCellData()));
        _app.Frame();
        var rows = grid.Scroller.VisibleViews.Cast<GridRowItem>().ToArray();
        Assert.Equal([3, 3, 1], rows.Select(row => row.SpawnedItems.Count(cell => cell.SceneObject.ActiveSelf)));
        // Both indexes start at 0: the seventh cell has index 6 and stands in row 6 / 3 = 2.
        Assert.Equal((2, 6), (rows[2].SpawnedItems[0].RowIndex, rows[2].SpawnedItems[0].CellIndex));
        grid.Populate([]);
        Assert.Equal(0, grid.Scroller.Count);
    }

    [Fact]
    public void List_rows_render_again_only_for_new_data()
    {
        var list = MakeList().SceneObject.AddComponent<ScrollingListView>();
        list.ListItemPrefab = new SceneObject("Row").AddComponent<TestListCell>();
        list.ListItemPrefab.CellHeight = 100;
        // A height of 0 from the callback means that the prefab's CellHeight of 100 applies. Only
        // the second row is 250 high, so the rows begin at 0, 100 and 100 + 250 = 350.
        list.CellHeightCallback = data => data.CellIndex == 1 ? 250 : 0;
        list.Init();
        var data = Enumerable.Range(0, 3).Select(_ => new ListCellData()).ToArray();
        list.Populate(data);
        // The same data objects again: the rows must keep their count of one render.
        list.Populate(data);
        var rows = list.Scroller.VisibleViews.Cast<TestListCell>().ToArray();
        Assert.Equal([1, 1, 1], rows.Select(row => row.Renders));
        Assert.Equal([0, 100, 350], data.Select(item => list.Scroller.PositionOf(item.CellIndex)));
        // A new data object is shown by one of the existing views, whose count therefore rises
        // from 1 to 2.
        list.Populate([new ListCellData()]);
        Assert.Equal(2, list.Scroller.VisibleViews.Cast<TestListCell>().Single().Renders);
    }

    public void Dispose() => _app.Dispose();

    private static SceneObject Child(SceneObject parent)
    {
        var child = new SceneObject("Cell");
        child.SetParent(parent);
        return child;
    }

    private RecyclingList MakeList()
    {
        var list = _app.Layouts.Create<RecyclingList>("UI/Widgets/RecyclingList");
        // With both anchors on one point, SizeDelta is the size itself and does not depend on the
        // parent.
        list.Transform.AnchorMin = list.Transform.AnchorMax = new Vector2(0.5f);
        list.Transform.SizeDelta = new Vector2(600, 800);
        return list;
    }
}
