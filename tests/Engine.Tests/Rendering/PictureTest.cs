/*
 * Checks that a Picture whose Window runs outside the sprite shows the sprite repeated, by reading
 * one pixel in each half of the drawn area. The constructor creates the app before the test adds
 * objects, and Dispose closes it afterwards.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

public sealed class PictureTest : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly EngineApp _app;

    public PictureTest() => _app = new EngineApp(_host);

    [Fact]
    public void A_picture_repeats_when_its_visible_region_moves_past_the_edge()
    {
        using var pattern = new SKBitmap(16, 1);
        for (int x = 0; x < 16; x++)
        {
            pattern.SetPixel(x, 0, x < 8 ? SKColors.Red : SKColors.Blue);
        }

        var picture = new SceneObject("backdrop").AddComponent<Picture>();
        picture.Sprite = new Sprite("pattern", SKImage.FromBitmap(pattern));
        picture.Stretches = true;
        picture.Transform.SetSize(new Vector2(400, 100));
        foreach (float drift in new[] { 0, 7.5f, -2.5f })
        {
            // The window is measured in sprite widths. At 7.5 the left pixel samples 7.75, whose
            // fraction 0.75 is in the blue half, and the right one samples 8.25, which is red. At
            // -2.5 the samples are -2.25 and -1.75, which wrap to the same fractions.
            picture.Window = SKRect.Create(drift, 0, 1, 1);
            _app.Frame();
            bool isRedFirst = drift == 0;
            Assert.Equal(isRedFirst ? SKColors.Red : SKColors.Blue, _host.PixelAt(540 - 100, 960));
            Assert.Equal(isRedFirst ? SKColors.Blue : SKColors.Red, _host.PixelAt(540 + 100, 960));
        }
    }

    public void Dispose() => _app.Dispose();
}
