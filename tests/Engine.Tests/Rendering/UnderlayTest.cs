/*
 * Compares frames drawn with a cached picture of the unchanged lower objects to what a full redraw
 * gives. Paint, the helper method, creates objects that carry a Paint graphic, which counts its
 * own draws. Two tests set up one situation each, and the third applies seeded random changes to
 * the scene and compares every step with DrawTo. The window is only 108 x 192, which keeps these
 * many comparisons cheap.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

/// <summary>Frames that reuse the cached picture of unchanged objects must look the same as fully redrawn ones.</summary>
public sealed class UnderlayTest : IDisposable
{
    private readonly HeadlessHost _host = new(108, 192);
    private readonly EngineApp _app;

    public UnderlayTest() => _app = new EngineApp(_host);

    [Fact]
    public void Unchanged_objects_below_a_spinning_object_are_not_redrawn_every_frame()
    {
        var below = Paint("Below", null, SKColors.Red);
        var card = Paint("Card", null, SKColors.Green);
        var wheel = Paint("Wheel", card.SceneObject, SKColors.Blue, 300);
        var above = Paint("Above", null, SKColors.Yellow, 100);
        for (int i = 0; i < 30; i++)
        {
            wheel.Transform.Rotation += 7;
            _app.Frame();
        }

        // Below and Card come before the wheel in drawing order, so they can be kept in one
        // picture. A few draws are allowed until it is made.
        Assert.InRange(below.Times, 1, 5);
        Assert.InRange(card.Times, 1, 5);
        // Above is unchanged too, but it covers the moving wheel and so has to be drawn again with
        // it each time.
        Assert.Equal((30, 30), (wheel.Times, above.Times));

        card.Color = SKColors.White;
        _app.Frame();
        // The corner is out of reach of the wheel and of Above, which are centred and small, so it
        // shows the card. A stale cached picture would still be green here.
        Assert.Equal(new SKColor(255, 255, 255), _host.PixelAt(2, 2));
    }

    [Fact]
    public void Moving_an_object_into_a_hidden_parent_hides_no_other_objects()
    {
        var below = Paint("Below", null, SKColors.Red).SceneObject;
        var wheel = Paint("Wheel", below, SKColors.Blue, 300).SceneObject;
        var hidden = Paint("Hidden", null, SKColors.Green).SceneObject;
        // The override gives the hidden object a sorting place of its own, although nothing of it
        // is drawn.
        hidden.AddComponent(new SortingOverride());
        hidden.SetActive(false);
        Paint("Above", null, SKColors.Yellow);
        // Several frames with only the wheel moving let the cached picture form before the wheel
        // changes its parent.
        for (int i = 0; i < 4; i++)
        {
            wheel.Transform.Rotation += 7;
            _app.Frame();
        }

        wheel.SetParent(hidden);
        _app.Frame();
        Assert.Equal(SKColors.Yellow, _host.PixelAt(2, 2));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(11)]
    [InlineData(27)]
    [InlineData(98)]
    [InlineData(144)]
    public void Partial_redraws_look_the_same_as_full_redraws_after_any_change(int seed)
    {
        // A fixed seed makes a failure repeatable, but adding or removing a call to random changes
        // all later steps.
        var random = new Random(seed);
        var nodes = new List<SceneObject>();
        for (int step = 0; step < 600; step++)
        {
            // Destroying a node also destroys its descendants, which are still in the list and
            // must not be picked again.
            nodes.RemoveAll(node => node.IsDestroyed);
            var node = nodes.Count > 0 ? nodes[random.Next(nodes.Count)] : null;
            // Usually the same object keeps moving, so that the other objects are cached.
            switch (step % 7 < 5 ? 0 : random.Next(14))
            {
                case 0 when nodes.Count > 3:
                    // The index changes only every 40 steps, so the same node keeps moving as long
                    // as the list stays the same.
                    nodes[step / 40 % nodes.Count].Transform.AnchoredPosition += new Vector2(9, -4);
                    break;
                case 1 when node is not null:
                    node.Destroy();
                    break;
                case 2 when node is not null:
                    node.SetActive(!node.ActiveSelf);
                    break;
                case 3 when node is not null:
                    node.SiblingIndex = random.Next(30);
                    break;
                case 4 when node is not null:
                    node.GetOrAddComponent<CanvasGroup>().Alpha = random.Next(3) / 2f;
                    break;
                case 5 when node is not null:
                    node.GetOrAddComponent<SortingOverride>().Enabled = random.Next(2) == 0;
                    break;
                case 6 when node is not null:
                    node.GetOrAddComponent<Mask>().Enabled = random.Next(2) == 0;
                    break;
                case 7 when node is not null:
                    node.GetOrAddComponent<PictureBoundary>().Enabled = random.Next(2) == 0;
                    break;
                case 8 when node is not null:
                    // The new parent may be neither above nor below the node, which rules out
                    // cycles. If there is none, null makes the node a root.
                    node.SetParent(nodes.FirstOrDefault(other => !other.Subtree().Contains(node) && !node.Subtree().Contains(other)), keepWorldPlace: true);
                    break;
                default:
                    // The OR sets the alpha byte to 255, whatever the random number holds.
                    var color = new SKColor((uint)random.Next() | 0xFF000000);
                    nodes.Add(Paint("Node" + step, random.Next(2) == 0 ? null : node, color, random.Next(100, 700)).SceneObject);
                    nodes[^1].Transform.AnchoredPosition = new Vector2(random.Next(-400, 400), random.Next(-800, 800));
                    break;
            }

            _app.Frame();
            using var shown = _host.Capture();
            using var surface = SKSurface.Create(new SKImageInfo(108, 192));
            // The full redraw goes to a separate surface after the window has been captured, so it
            // can't affect the picture being checked.
            _app.DrawTo(surface, new SKSizeI(108, 192));
            using var whole = new SKBitmap(new SKImageInfo(108, 192));
            surface.ReadPixels(whole.Info, whole.GetPixels(), whole.RowBytes, 0, 0);
            Assert.True(shown.GetPixelSpan().SequenceEqual(whole.GetPixelSpan()), $"Step {step} looks different");
        }

        // A graphic that throws is skipped and logged. It could be missing from both pictures
        // alike, so equal pixels alone don't prove that drawing worked.
        Assert.Empty(_app.Log.Errors);
    }

    public void Dispose() => _app.Dispose();

    private static Paint Paint(string name, SceneObject? parent, SKColor color, float size = 0)
    {
        var node = new SceneObject(name);
        node.SetParent(parent);
        node.Transform.Stretch();
        if (size > 0)
        {
            // With both anchors at the centre the object no longer stretches with its parent, and
            // SetSize gives it a fixed square size.
            node.Transform.AnchorMin = node.Transform.AnchorMax = new Vector2(0.5f);
            node.Transform.SetSize(new Vector2(size));
        }

        return (Paint)node.AddComponent(new Paint { Color = color });
    }
}

public sealed class Paint : Graphic
{
    public int Times { get; private set; }

    protected override void Draw(in DrawContext context)
    {
        Times++;
        // The alpha of Color is replaced, not multiplied: a group alpha of 0.5 gives (byte)127.5 =
        // 127.
        using var paint = new SKPaint { Color = Color.WithAlpha((byte)(context.Alpha * 255)) };
        context.Canvas.DrawRect(context.Rect, paint);
    }
}
