/*
 * Scrolls, jumps, drags and reloads recycling lists and checks which rows have views, where they
 * are and what they show. Some tests fill a list through Show with items and template components.
 * The others use Rows, a delegate that answers the list's questions about count, size and
 * template. Expected positions are sums of the row sizes before a row. A row that merely touches
 * the edge of the view still counts as visible.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public class RecyclingListTest
{
    [Fact]
    public void A_list_of_ten_thousand_rows_only_creates_views_for_the_visible_ones()
    {
        using var stage = new Stage();
        var rows = new Rows(stage, 10_000) { Size = i => i % 2 == 0 ? 100 : 200 };
        rows.List.Reload();
        // Rows 0 to 6 take 4 x 100 + 3 x 200 = 1000, the whole height. Row 7 begins exactly at the
        // lower edge and is included.
        Assert.Equal(Enumerable.Range(0, 8), rows.Seen);
        Assert.Equal(10_000 * 150, rows.List.View.Content.Size.Y);

        // 60 steps of 70 make 4200, which is 14 pairs of 300. Row 28 is then at the top, and row
        // 27 just touches the edge.
        for (int i = 0; i < 60; i++)
        {
            rows.List.ScrollPosition += 70;
            stage.App.Frame();
        }

        // The views of 27 rows were recycled from the top to the bottom, and each was filled once for its new row.
        Assert.Equal(27, rows.Seen[0]);
        var views = rows.List.View.Content.SceneObject.GetComponentsInChildren<RecyclingCell>(true).ToArray();
        Assert.InRange(views.Length, 8, 10);
        // At least every view first shown was drawn once. The upper bound allows one drawing for
        // each of the 27 refills and one for each of up to 10 views, so scrolling alone redraws
        // nothing.
        Assert.InRange(views.Sum(view => view.GetComponent<PictureBoundary>()!.TimesDrawn), 8, 27 + 10);

        rows.List.JumpTo(5000);
        Assert.Equal(rows.List.PositionOf(5000), rows.List.ScrollPosition);
        Assert.Equal(2500 * 300, rows.List.PositionOf(5000));
        Assert.Equal(5000, rows.List.ViewAt(5000)!.DataIndex);
        // Row 28 was visible before the jump, and its view has since been given up.
        Assert.Null(rows.List.ViewAt(28));
    }

    [Fact]
    public void A_list_can_show_items_with_different_templates()
    {
        using var stage = new Stage();
        var list = stage.Make<RecyclingList>(400, 1000);
        // Adds a template below the list's own "Templates" object. With both anchors at one point,
        // its size is exactly the given one.
        Panel Template(float height)
        {
            var node = new SceneObject("Template");
            node.SetParent(list.SceneObject.Find("Templates"));
            node.Transform.AnchorMin = node.Transform.AnchorMax = Vector2.Zero;
            node.Transform.SetSize(new Vector2(100, height));
            return (Panel)node.AddComponent(new Panel());
        }

        var (head, row) = (Template(50), Template(100));
        int[] items = [.. Enumerable.Range(0, 1000)];
        // The item's value and not its index chooses the template and makes the name. At first the
        // two are equal.
        void Show(string mark) => list.Show(items, i => i % 10 == 0 ? head : row, (view, i) => view.SceneObject.Name = mark + i);
        Show("a");
        // 100 heads of 50 and 900 rows of 100 make 95,000.
        Assert.Equal(100 * 950, list.View.Content.Size.Y);
        list.ScrollPosition = list.PositionOf(500);
        // Row 499 ends at the upper edge and may still be listed, so the rows before 500 are
        // skipped.
        Assert.Equal(["a500", "a501"], list.VisibleViews.SkipWhile(view => view.DataIndex < 500).Take(2).Select(view => view.SceneObject.Name));
        // The view takes its height from the template but its width from the list, not the
        // template's 100.
        Assert.Equal((400, 50), (list.ViewAt(500)!.Transform.Width, list.ViewAt(500)!.Transform.Height));
        Assert.InRange(list.View.Content.SceneObject.Children.Count, 10, 16);

        items[500] = 7;
        // The list reads the same array again, so the changed item appears without another call of
        // Show.
        list.RefreshViews();
        Assert.Equal("a7", list.ViewAt(500)!.SceneObject.Name);
        // The items are the same, but the new fill function has to be applied to the rows already
        // visible.
        Show("b");
        Assert.Equal("b501", list.ViewAt(501)!.SceneObject.Name);
        Assert.Empty(stage.App.Log.Errors);
    }

    /// <summary>On the home screen, the player pulls the list down to refresh it, and the matches arrive while they are still holding it.</summary>
    [Fact]
    public void Refreshing_a_list_while_it_is_pulled_down_keeps_the_pull_until_release()
    {
        using var stage = new Stage();
        var list = stage.Make<RecyclingList>(400, 1000);
        var node = new SceneObject("Template");
        node.SetParent(list.SceneObject.Find("Templates"));
        node.Transform.SetSize(new Vector2(100, 100));
        var row = (Panel)node.AddComponent(new Panel());
        int[] items = [.. Enumerable.Range(0, 50)];
        list.Show(items, row, (_, _) => { });
        stage.App.Frame();
        stage.Press(new Vector2(0, 300));
        stage.Move(new Vector2(0, 100));
        stage.Move(new Vector2(0, -200));
        stage.App.Frame();
        float pulled = list.ScrollPosition;
        // The finger moved down by 500 but the list by no more than 400. Positions below 0 mean
        // that it is pulled beyond its start.
        Assert.InRange(pulled, -400, -100);
        list.Show(items, row, (_, _) => { });
        Assert.Equal(pulled, list.ScrollPosition, 1f);
        stage.App.Frame();
        stage.Release(new Vector2(0, -200));
        float furthest = 0;
        for (int i = 0; i < 90; i++)
        {
            stage.App.Frame();
            // The highest position after the release shows whether the list swings past its start
            // on the way back.
            furthest = MathF.Max(furthest, list.ScrollPosition);
        }

        Assert.Equal((0, 0), (list.ScrollPosition, MathF.Round(furthest)));

        // If code changes the scroll position during a drag, the drag continues from the new position.
        stage.Press(new Vector2(0, 0));
        stage.Move(new Vector2(0, 100));
        list.ScrollPosition = 2000;
        stage.App.Frame();
        // One more unit of movement would bring the list back near its old place if the drag still
        // counted from there. The range below leaves room for this unit and for gliding after the
        // release.
        stage.Move(new Vector2(0, 101));
        stage.App.Frame();
        stage.Release(new Vector2(0, 101));
        stage.App.RunFor(1);
        Assert.InRange(list.ScrollPosition, 1900, 2100);
    }

    [Fact]
    public void Rows_without_a_fixed_height_adapt_to_their_text()
    {
        using var stage = new Stage();
        var list = stage.Make<RecyclingList>(300, 900);
        var node = new SceneObject("Template");
        node.SetParent(list.SceneObject.Find("Templates"));
        var row = (Label)node.AddComponent(new Label());
        ((LayoutItem)node.AddComponent(new LayoutItem())).AutoHeight = true;
        // 40 words need many lines at a width of 300, which makes this row far higher than its
        // neighbours.
        string speech = string.Join(' ', Enumerable.Repeat("words", 40));
        list.Show(["Hi", speech, "Ho"], row, (label, text) => label.Text = text);
        stage.App.Frame();
        float[] heights = [.. list.VisibleViews.Select(view => view.Transform.Height)];
        Assert.Equal(heights[0], heights[2]);
        Assert.True(heights[1] > 5 * heights[0]);
        Assert.Equal(heights[0] + heights[1], list.PositionOf(2));
        // Measuring the texts leaves no extra label behind in the content.
        Assert.Equal(3, list.View.Content.SceneObject.GetComponentsInChildren<Label>().Count());

        // A row that has been measured keeps its height when it is moved in the list.
        foreach (string[] lines in new string[][] { ["Hi", speech], ["Ho", "Hi", speech, "Hi"], [speech, "Hi"] })
        {
            list.Show(lines, _ => row, (label, text) => label.Text = text, keepsSizes: true);
            // No frame runs before this check, so the heights have to be known at once. For "Ho",
            // "Hi", speech, "Hi" the last row begins after two short rows and the long one.
            Assert.Equal(lines[..^1].Sum(line => line == speech ? heights[1] : heights[0]), list.PositionOf(lines.Length - 1));
        }
    }

    /// <summary>
    /// The offsets name a point in the view and a point in the row, which are brought together. Row
    /// 50 begins at 5000, so its middle (5050) in the middle of the view (500) gives 4550, and its
    /// end (5100) at the end of the view (1000) gives 4100.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, 5000f)]
    [InlineData(0.5f, 0.5f, 5000 + 50 - 500f)]
    [InlineData(1f, 1f, 5000 + 100 - 1000f)]
    public void Jumping_to_a_row_aligns_it_at_the_requested_position_in_the_view(float viewOffset, float cellOffset, float expected)
    {
        using var stage = new Stage();
        var rows = new Rows(stage, 100);
        rows.List.Reload(1);
        // Reload(1) starts at the end: 100 rows of 100 less the view's 1000 give 9000.
        Assert.Equal((9000, 1), (rows.List.ScrollPosition, rows.List.NormalizedPosition));
        bool arrived = false;
        rows.List.JumpTo(50, viewOffset, cellOffset, ease: Ease.InOutCubic, seconds: 0.5f, arrived: () => arrived = true);
        stage.App.RunFor(0.3);
        Assert.False(arrived);
        stage.App.RunFor(0.3);
        Assert.True(arrived);
        Assert.Equal(expected, rows.List.ScrollPosition);
    }

    /// <summary>For example, when a card that scrolls into view finds that its event is over, and the list is laid out again.</summary>
    [Fact]
    public void Changing_the_scroll_position_during_a_jump_overrides_the_jump()
    {
        using var stage = new Stage();
        var rows = new Rows(stage, 100);
        rows.List.Reload();
        bool hasChanged = false, arrived = false;
        rows.List.Scrolled += () =>
        {
            // The handler moves the list itself, so the flag limits it to the first event and
            // keeps it from answering its own change.
            if (!hasChanged)
            {
                hasChanged = true;
                rows.List.ScrollPosition = rows.List.PositionOf(20);
            }
        };
        rows.List.JumpTo(50, arrived: () => arrived = true);
        // A jump without a duration is over when JumpTo returns. It still reports its arrival,
        // although the list stays at row 20.
        Assert.Equal((true, rows.List.PositionOf(20)), (arrived, rows.List.ScrollPosition));
    }

    [Fact]
    public void A_grid_fills_each_line_before_starting_the_next()
    {
        using var stage = new Stage();
        var rows = new Rows(stage, 7);
        rows.List.Columns = 3;
        rows.List.Spacing = 30;
        rows.List.Reload();
        var places = rows.List.VisibleViews.Select(v => (v.Transform.AnchoredPosition.X, -v.Transform.AnchoredPosition.Y)).ToArray();
        // Two gaps of 30 leave 540 for three columns of 180, with centres at 90, 300 and 510.
        // Lines are 100 + 30 apart, so their centres are at 50, 180 and 310. The seventh row
        // begins a third line.
        Assert.Equal([(90, 50), (300, 50), (510, 50), (90, 180), (300, 180), (510, 180), (90, 310)], places);
        Assert.Equal(180, rows.List.VisibleViews.First().Transform.Size.X);
    }

    [Fact]
    public void Row_views_are_only_reused_for_rows_with_the_same_template()
    {
        using var stage = new Stage();
        var rows = new Rows(stage, 40) { TemplateOf = i => i % 10 == 0 ? 1 : 0 };
        rows.List.Reload();
        for (int i = 0; i < 30; i++)
        {
            rows.List.ScrollPosition += 100;
            // Views keep the name of their template, so a header reused for an ordinary row would
            // show up here.
            Assert.All(rows.List.VisibleViews, view => Assert.Equal(view.DataIndex % 10 == 0 ? "Header" : "Row", view.SceneObject.Name));
        }

        var first = rows.List.VisibleViews.ToArray();
        rows.List.Reload(rows.List.NormalizedPosition);
        // Reloading at the same position gives the same view objects to the same rows.
        Assert.Equal(first, rows.List.VisibleViews);
        // A copy of the list does not take the row views along, not even the inactive ones.
        Assert.Empty(rows.List.SceneObject.Clone().GetComponentsInChildren<RecyclingCell>(true));
    }

    /// <summary>A list of 600 x 1000 units with rows 100 units high.</summary>
    private sealed class Rows : IListDelegate
    {
        private readonly int _count;
        private readonly RecyclingCell[] _templates;

        /// <summary>
        /// The delegate is set last, when the count and the templates are ready. Size and
        /// TemplateOf get their values from an object initializer only after this constructor, so
        /// each test calls Reload itself.
        /// </summary>
        public Rows(Stage stage, int count, bool horizontal = false)
        {
            _count = count;
            List = stage.Make<RecyclingList>(600, 1000);
            List.Horizontal = horizontal;
            _templates = [Template("Row"), Template("Header")];
            List.Delegate = this;
        }

        public RecyclingList List { get; }

        public Func<int, float> Size { get; init; } = _ => 100;

        public Func<int, int> TemplateOf { get; init; } = _ => 0;

        /// <summary>
        /// Reads the visible rows anew each time, so it follows the scrolling.
        /// </summary>
        public int[] Seen => [.. List.VisibleViews.Select(view => view.DataIndex)];

        public int GetNumberOfCells(RecyclingList list) => _count;

        public float GetCellViewSize(RecyclingList list, int dataIndex) => Size(dataIndex);

        /// <summary>
        /// TemplateOf yields an index into the templates: 0 for "Row" and 1 for "Header". The list
        /// then hands out a recycled or a new view for that template.
        /// </summary>
        public RecyclingCell? GetCellView(RecyclingList list, int dataIndex, int cellIndex) => list.GetCellView(_templates[TemplateOf(dataIndex)]);

        private static RecyclingCell Template(string name)
        {
            var node = new SceneObject(name, null);
            node.AddComponent<Panel>();
            return node.AddComponent<RecyclingCell>();
        }
    }
}
