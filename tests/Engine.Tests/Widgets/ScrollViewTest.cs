/*
 * Checks how a ScrollView moves its content for drags, flings, wheel turns and calls from code.
 * Each test has its own Stage, sends it pointer events, lets frames run and then reads Position,
 * which is 0 at the top and grows to Limit at the end. All tests but one use MakeList, whose 3000
 * units of rows in a view of 1000 leave a range of 2000. A drag loses its first 24 units before it
 * scrolls, so 300 units move the content by 276.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

public class ScrollViewTest
{
    [Fact]
    public void Content_follows_the_finger_and_keeps_scrolling_after_a_fling()
    {
        using var stage = new Stage();
        var view = MakeList(stage);
        // VerticalPosition runs against Position: 1 is the top and 0 is the end of the range.
        Assert.Equal((2000, 1), (view.Limit.Y, view.VerticalPosition));
        stage.Drag(new Vector2(0, -200), new Vector2(0, 300));
        Assert.Equal(300 - 24, view.Position.Y, 1);
        Assert.Equal(300 - 24, view.Content.AnchoredPosition.Y);
        // Four frames without a rest leave the finger moving when it is lifted, so the content
        // must go on by 200 or more and then stop completely.
        stage.Drag(new Vector2(0, -200), new Vector2(0, 300), frames: 4, rests: false);
        float released = view.Position.Y;
        stage.App.RunFor(4);
        Assert.InRange(view.Position.Y, released + 200, 2000);
        Assert.Equal(0, view.Speed.Y);

        view.VerticalPosition = 0;
        Assert.Equal(2000, view.Position.Y);
    }

    [Fact]
    public void Content_pulled_past_the_top_springs_back_on_release()
    {
        using var stage = new Stage();
        var view = MakeList(stage);
        float lowest = 0;
        view.Scrolled += () => lowest = MathF.Min(lowest, view.Content.AnchoredPosition.Y);
        stage.Press(new Vector2(0, 300));
        stage.Move(new Vector2(0, 0));
        // A one-to-one pull would give -276 here; the range also admits content that follows more
        // slowly.
        Assert.InRange(view.Position.Y, -290, -100);
        stage.Move(new Vector2(0, -200));
        Assert.True(lowest < -150, $"only {lowest}");
        stage.Release(new Vector2(0, -200));
        stage.App.RunFor(1);
        Assert.Equal((0, 1), (view.Position.Y, view.VerticalPosition));
    }

    [Fact]
    public void Rows_are_drawn_only_when_visible_and_are_not_redrawn_while_scrolling()
    {
        using var stage = new Stage();
        var view = MakeList(stage);
        var pictures = view.GetComponentInChildren<Column>()!.SceneObject.Children.Select(row => row.GetComponent<PictureBoundary>()!).ToArray();
        Assert.Equal(30, pictures.Length);
        // Ten rows of 100 fill the view exactly, and an eleventh may be drawn at the edge.
        Assert.InRange(pictures.Count(p => p.TimesDrawn > 0), 10, 11);
        _ = view.ScrollTo(pictures[20].SceneObject);
        stage.App.RunFor(1);
        // The middle of row 20 lies at 2050, and half the view is taken off to centre it, which
        // gives 1550.
        Assert.Equal(20 * 100 + 50 - 500, view.Position.Y);
        Assert.All(pictures, p => Assert.InRange(p.TimesDrawn, 0, 1));
        int frames = stage.Host.FramesDrawn;
        stage.App.RunFor(0.5);
        Assert.Equal(frames, stage.Host.FramesDrawn);
    }

    [Fact]
    public void The_scroll_range_includes_all_content_anchored_to_the_top()
    {
        using var stage = new Stage();
        var view = stage.Make<ScrollView>(600, 1000);
        foreach (float top in new[] { 0f, 1300f })
        {
            var part = new SceneObject("Part");
            part.SetParent(view.Content.SceneObject);
            part.Transform.AnchorMin = part.Transform.AnchorMax = part.Transform.Pivot = new Vector2(0.5f, 1);
            part.Transform.AnchoredPosition = new Vector2(0, -top);
            part.Transform.SizeDelta = new Vector2(300, 200);
        }

        // The lower part ends at 1300 + 200 = 1500, and the view shows 1000 of that. No frame runs
        // before Limit is read.
        Assert.Equal(500, view.Limit.Y);
    }

    [Theory]
    [InlineData(200, 0, 176, 0)]
    [InlineData(0, 200, 0, 176)]
    public void In_nested_scroll_views_a_drag_scrolls_the_one_that_matches_its_direction(float x, float y, float inner, float outer)
    {
        using var stage = new Stage();
        var list = MakeList(stage);
        var strip = stage.Make<ScrollView>(600, 200, list.GetComponentInChildren<Column>()!.SceneObject);
        // The strip has to be the first row, between 500 and 300 in the scene, because the drag
        // starts at 400.
        strip.SceneObject.MoveToBack();
        (strip.Horizontal, strip.Vertical) = (true, false);
        strip.Content.SizeDelta = new Vector2(1500, 0);
        stage.Drag(new Vector2(0, 400), new Vector2(-x, y));
        Assert.Equal((inner, outer), (MathF.Round(strip.Position.X), MathF.Round(list.Position.Y)));
    }

    [Fact]
    public void The_mouse_wheel_scrolls_the_content_but_not_past_the_top()
    {
        using var stage = new Stage();
        var view = MakeList(stage);
        stage.Pointer(HostEventKind.Wheel, Vector2.Zero, wheel: new Vector2(0, -1));
        stage.App.RunFor(1);
        Assert.InRange(view.Position.Y, 100, 250);
        stage.Pointer(HostEventKind.Wheel, Vector2.Zero, wheel: new Vector2(0, 9));
        stage.App.RunFor(1);
        Assert.Equal(0, view.Position.Y);
    }

    /// <summary>Creates a list with 30 rows of 100 units in a view of 1000.</summary>
    private static ScrollView MakeList(Stage stage)
    {
        var view = stage.Make<ScrollView>(600, 1000);
        var column = new SceneObject("Rows");
        column.AddComponent<Column>().Fill = true;
        column.SetParent(view.Content.SceneObject);
        column.Transform.Stretch();
        for (int i = 0; i < 30; i++)
        {
            var row = new SceneObject($"Row {i}");
            row.AddComponent<Panel>();
            row.SetParent(column);
            row.Transform.SizeDelta = new Vector2(100, 100);
        }

        // The rows are newer than the frame that Make ran, so they need this one to be laid out
        // and drawn before a test looks at them.
        stage.App.Frame();
        return view;
    }
}
