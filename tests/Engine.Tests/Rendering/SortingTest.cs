/*
 * Checks drawing order by stacking coloured squares at one place and reading which colour ends up
 * on top. Square builds them, with a SortingOverride only if an order is given, and Broken is a
 * graphic that fails in the middle of drawing. The app is created in the constructor, before any
 * object, and pixels are read after a Frame.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

/// <summary>Objects with their own sorting order are drawn above everything else, regardless of their parents.</summary>
public sealed class SortingTest : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly EngineApp _app;

    public SortingTest() => _app = new EngineApp(_host);

    [Theory]
    [InlineData("boundary")]
    [InlineData("mask")]
    [InlineData("soft mask")]
    [InlineData("blur")]
    [InlineData("boundary out of sight")]
    public void An_object_with_its_own_sorting_order_is_drawn_on_top_regardless_of_its_parent(string around)
    {
        var holder = new SceneObject("holder");
        holder.Transform.SetSize(new Vector2(40));
        // The holder is only 40 units wide, so a square 200 units to the side is outside it. A
        // mask on the holder would cut the square away if the sorting order didn't lift it out.
        var lifted = Square("lifted", SKColors.Red, 1, holder, new Vector2(200, 0));
        Square("above", SKColors.Blue, null, null, new Vector2(200, 0));
        switch (around)
        {
            case "boundary":
                holder.AddComponent<PictureBoundary>();
                break;
            case "mask":
                holder.AddComponent<Mask>();
                break;
            case "soft mask":
                holder.AddComponent(new Mask { Soft = new Insets(10) });
                break;
            case "blur":
                holder.AddComponent<Blur>();
                break;
            default:
                holder.AddComponent<PictureBoundary>();
                Square("inner", SKColors.Green, null, holder, default);
                holder.Transform.AnchoredPosition = new Vector2(0, 5000);
                // The offsets of 5000 and -5000 cancel out: the holder and its inner square leave
                // the screen, while the lifted square stays at (200, 0). Skipping the whole holder
                // as invisible would lose it.
                lifted.Transform.AnchoredPosition = new Vector2(200, -5000);
                break;
        }

        _app.Frame();
        Assert.Equal(SKColors.Red, _host.PixelAt(740, 960));
        lifted.GetComponent<SortingOverride>()!.Enabled = false;
        _app.Frame();
        // Without the override the square falls back to its parent's place in the order, below the
        // root that was added later.
        Assert.Equal(SKColors.Blue, _host.PixelAt(740, 960));
    }

    [Fact]
    public void Sorting_orders_apply_across_the_whole_screen()
    {
        var low = Square("low", SKColors.Red, 1, null, default);
        Square("middle", SKColors.Green, 5, low, default);
        Square("high", SKColors.Blue, 10, null, default);
        _app.Frame();
        Assert.Equal(SKColors.Blue, _host.PixelAt(540, 960));
        // Touches must follow the same order as drawing, so the object found at the centre is also
        // the one with order 10.
        Assert.Equal("high", _app.Input.ObjectAt(Vector2.Zero)!.Name);
    }

    [Fact]
    public void A_graphic_that_fails_to_draw_is_skipped_and_logged_once()
    {
        _app.Log.ToConsole = false;
        var bad = new SceneObject("bad");
        bad.AddComponent<PictureBoundary>();
        bad.AddComponent<Broken>();
        Square("good", SKColors.Green, null, bad, default);
        for (int i = 0; i < 3; i++)
        {
            // Marking the object as changed keeps its boundary from reusing a picture, so a single
            // log entry can't be explained by Broken being drawn only once.
            bad.MarkChanged();
            _app.Frame();
        }

        Assert.Equal(SKColors.Green, _host.PixelAt(540, 960));
        Assert.Contains("bad:Broken", Assert.Single(_app.Log.Errors));
    }

    public void Dispose() => _app.Dispose();

    private static SceneObject Square(string name, SKColor color, int? order, SceneObject? parent, Vector2 place)
    {
        var node = new SceneObject(name);
        node.SetParent(parent);
        node.Transform.AnchoredPosition = place;
        node.AddComponent(new Panel { Style = new SurfaceStyle { Face = [color] } });
        if (order is { } number)
        {
            node.AddComponent(new SortingOverride { Order = number });
        }

        return node;
    }

    private sealed class Broken : Graphic
    {
        protected override void Draw(in DrawContext context)
        {
            // The saved state and the empty clip are deliberately left on the canvas when the
            // exception is thrown. The child square shows only if the canvas is restored after the
            // failure.
            context.Canvas.Save();
            context.Canvas.ClipRect(SKRect.Empty);
            throw new InvalidOperationException("no ink");
        }
    }
}
