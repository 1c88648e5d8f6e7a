/*
 * Renders a white right half under a full-screen blur and reads single pixels of the captured
 * frame. The checks build on each other: a soft edge first, then a redraw after a change, then a
 * frozen picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

public class BlurTest
{
    [Fact]
    public void A_blur_softens_edges_and_follows_changes_until_it_is_frozen()
    {
        using var stage = new Stage();
        var root = new SceneObject("Root");
        root.Transform.Stretch();
        var half = new SceneObject("Half");
        half.SetParent(root);
        // These anchors and the zero size delta make the panel cover x from 540 to 1080, so the
        // edge under test lies at 540.
        half.Transform.AnchorMin = new Vector2(0.5f, 0);
        half.Transform.AnchorMax = Vector2.One;
        half.Transform.SizeDelta = Vector2.Zero;
        var panel = half.AddComponent<Panel>();
        panel.Style = new SurfaceStyle { Face = [SKColors.White] };
        var blur = root.AddComponent<Blur>();
        stage.App.Frame();
        Assert.InRange(Red(stage, 540), 70, 210);
        Assert.True(Red(stage, 1079) > 250, "the edge of the screen got darker");
        Assert.InRange(Red(stage, 560), Red(stage, 530) + 20, 255);

        panel.Style = new SurfaceStyle { Face = [new SKColor(100, 100, 100)] };
        stage.App.Frame();
        Assert.InRange(Red(stage, 1000), 95, 105);
        // One drawing for each of the two different pictures so far.
        Assert.Equal(2, blur.TimesDrawn);

        blur.IsFrozen = true;
        panel.Style = new SurfaceStyle { Face = [SKColors.White] };
        stage.App.Frame();
        Assert.InRange(Red(stage, 1000), 95, 105);
        Assert.Equal(2, blur.TimesDrawn);
        blur.Strength = 0;
        stage.App.Frame();
        // At strength 0 the sharp edge and the new white appear, although the blur is still
        // frozen.
        Assert.Equal(255, Red(stage, 541));
    }

    private static int Red(Stage stage, int x)
    {
        using var picture = stage.Host.Capture();
        return picture.GetPixel(x, 960).Red;
    }
}
