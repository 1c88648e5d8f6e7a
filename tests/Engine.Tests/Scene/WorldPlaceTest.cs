/*
 * Checks that SetParent with keepWorldPlace leaves an object where it was, whatever the turn and
 * scale of the old and new parent. The tests build a small tree with Parent, move one object and
 * compare its transform with values taken earlier or worked out by hand. AssertSame compares
 * corners as seen on the screen, so depth plays no part in it. The engine app must exist while
 * scene objects are in use, so it lives as long as the test instance.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

/// <summary>Objects that are moved to another parent must stay in exactly the same place on the screen.</summary>
public sealed class WorldPlaceTest : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case and disposes it afterwards, so
    /// no case sees another's app.
    /// </summary>
    private readonly EngineApp _app = new(new HeadlessHost());

    [Theory]
    [InlineData(0, 0, 0, 1, 1)]
    [InlineData(0, 0, 75, 1.5f, 0.5f)]
    [InlineData(0, 0, 0, -1, 1)]
    [InlineData(0, 180, 0, 1, 1)]
    [InlineData(0, 60, 20, 1.2f, 1.2f)]
    [InlineData(40, 0, 0, 1, -2)]
    public void Moving_an_object_to_another_parent_keeps_its_place_on_the_screen(float x, float y, float z, float scaleX, float scaleY)
    {
        var from = Parent("from", new Vector2(120, -40), 30, 2);
        // The parents' scales are 2 and 0.25, so the object needs 2 / 0.25 = 8 times its local
        // scale under the new parent to look the same.
        var to = Parent("to", new Vector2(-300, 200), -100, 0.25f);
        var flyer = new SceneObject("flyer");
        flyer.SetParent(from);
        flyer.Transform.SizeDelta = new Vector2(80, 40);
        flyer.Transform.Pivot = new Vector2(0.2f, 1);
        flyer.Transform.AnchoredPosition = new Vector2(10, 20);
        flyer.Transform.LocalAngles = new Vector3(x, y, z);
        flyer.Transform.LocalScale = new Vector3(scaleX, scaleY, 1);
        var before = flyer.Transform.WorldCorners();
        var scale = flyer.Transform.LocalScale;

        flyer.SetParent(to, keepWorldPlace: true);
        AssertSame(before, flyer.Transform.WorldCorners());
        // Going back to the first parent must undo the first move, which also reveals errors that
        // add up.
        flyer.SetParent(from, keepWorldPlace: true);
        AssertSame(before, flyer.Transform.WorldCorners());
        // A mirrored X scale and a half turn about Y give the same corners on the screen.
        // Comparing the scale as well detects if one was exchanged for the other.
        Assert.True(Vector3.Distance(scale, flyer.Transform.LocalScale) < 1e-3f, $"{scale} became {flyer.Transform.LocalScale}");
    }

    [Fact]
    public void An_object_that_filled_its_parent_keeps_its_size_when_moved_to_another_parent()
    {
        var small = Parent("small", default, 0, 1);
        small.Transform.SizeDelta = new Vector2(300, 100);
        var filler = new SceneObject("filler");
        filler.SetParent(small);
        filler.Transform.Stretch(10);
        filler.SetParent(Parent("large", new Vector2(50, 0), 0, 1), keepWorldPlace: true);
        // A margin of 10 on both sides leaves 300 - 20 by 100 - 20. The size must no longer follow
        // the parent after the move.
        Assert.Equal(new Vector2(280, 80), filler.Transform.Size);
        Assert.Equal(Vector3.Zero, filler.Transform.Position);
    }

    [Fact]
    public void An_object_scaled_to_zero_keeps_its_scale_and_position_when_moved_to_another_parent()
    {
        var flyer = new SceneObject("flyer");
        // With a scale of zero the corners collapse into one point, so neither size nor scale can
        // be worked out from them.
        flyer.Transform.LocalScale = Vector3.Zero;
        flyer.Transform.AnchoredPosition = new Vector2(30, 40);
        flyer.SetParent(Parent("to", new Vector2(100, 0), 90, 2), keepWorldPlace: true);
        Assert.Equal(Vector2.Zero, new Vector2(flyer.Transform.LocalScale.X, flyer.Transform.LocalScale.Y));
        Assert.True(Vector3.Distance(new Vector3(30, 40, 0), flyer.Transform.Position) < 1e-3f);
    }

    public void Dispose() => _app.Dispose();

    private static SceneObject Parent(string name, Vector2 place, float turn, float scale)
    {
        var node = new SceneObject(name);
        node.Transform.AnchoredPosition = place;
        node.Transform.Rotation = turn;
        node.Transform.LocalScale = new Vector3(scale, scale, 1);
        return node;
    }

    /// <summary>
    /// Corners are paired by index, so a flipped object fails even if it covers the same area.
    /// </summary>
    private static void AssertSame(Vector3[] expected, Vector3[] actual)
    {
        foreach (var (old, now) in expected.Zip(actual))
        {
            // Depth isn't visible, so it is ignored.
            Assert.True(Vector2.Distance(new Vector2(old.X, old.Y), new Vector2(now.X, now.Y)) < 0.01f, $"{old} became {now}");
        }
    }
}
