/*
 * Checks that a Row keeps sizes and positions current when they are read, and that disabling it
 * freezes its layout. AutoRow makes a row that fits its size to its content with a spacing of 20,
 * and Cell adds children 50 high.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public sealed class LayoutGroupTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost());

    [Fact]
    public void Reading_a_size_or_position_updates_the_layout_first()
    {
        var row = AutoRow();
        var first = Cell(row, 100);
        var second = Cell(row, 60);
        // No frame has run: reading Size triggers the layout, 100 + 20 + 60 = 180.
        Assert.Equal(new Vector2(180, 50), row.Transform.Size);
        Cell(row, 40);
        Assert.Equal(240, row.Transform.Width);
        Assert.Equal(50, first.Transform.AnchoredPosition.X);
        first.Transform.SizeDelta = new Vector2(200, 50);
        // Positions refer to cell centres, so the second cell is at 200 + 20 + 60 / 2 = 250.
        Assert.Equal(250, second.Transform.AnchoredPosition.X);
    }

    [Fact]
    public void A_disabled_layout_group_leaves_the_layout_unchanged_until_it_is_enabled_again()
    {
        var row = AutoRow();
        row.LayoutGroupPadding(30);
        Cell(row, 100);
        var second = Cell(row, 60);
        _app.Frame();
        var before = (row.Transform.Size, second.Transform.Position);
        row.GetComponent<Row>()!.Enabled = false;
        var added = Cell(row, 500);
        // Neither the added nor the deactivated child may change anything while the group is
        // disabled.
        row.Children[0].SetActive(false);
        _app.Frame();
        Assert.Equal(before, (row.Transform.Size, second.Transform.Position));
        added.Destroy();
        row.GetComponent<Row>()!.Enabled = true;
        _app.Frame();
        // Only the 60 wide cell counts now: 30 + 60 + 30 = 120, without spacing for the inactive
        // one.
        Assert.Equal(120, row.Transform.Width);
    }

    public void Dispose() => _app.Dispose();

    private static SceneObject AutoRow()
    {
        var row = new SceneObject("row");
        row.AddComponent(new Row { Spacing = 20 });
        row.AddComponent(new LayoutItem { AutoWidth = true, AutoHeight = true });
        return row;
    }

    private static SceneObject Cell(SceneObject row, float width)
    {
        var cell = new SceneObject("cell");
        cell.Transform.SizeDelta = new Vector2(width, 50);
        cell.SetParent(row);
        return cell;
    }
}

internal static class LayoutGroupTestExtensions
{
    public static void LayoutGroupPadding(this SceneObject node, float padding) => node.GetComponent<LayoutGroup>()!.Padding = new Insets(padding, 0, padding, 0);
}
