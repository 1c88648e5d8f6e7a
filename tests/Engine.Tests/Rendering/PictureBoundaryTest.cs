/*
 * Renders small scenes into a headless window and reads pixels back, to check that objects with a
 * PictureBoundary stay correct when the window shrinks, the object turns or grows, or the picture
 * is very tall. Scene objects are given no app when they are created, so the host and the app come
 * first, then the objects, then a Frame before pixels are read. Card builds the text card of the
 * resizing test and returns its boundary, whose TimesDrawn tells a reused picture from a redrawn
 * one.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

public class PictureBoundaryTest
{
    [Fact]
    public void After_resizing_the_window_everything_is_as_sharp_as_in_a_new_window()
    {
        var fresh = new HeadlessHost(540, 960);
        using var first = new EngineApp(fresh);
        // Card names no app, so this card has to be created and drawn before the second EngineApp
        // exists.
        Card();
        first.Frame();
        var resized = new HeadlessHost(1080, 1920);
        using var second = new EngineApp(resized);
        var picture = Card();
        second.Frame();
        // The sizes run from 990 x 1140 at i = 9 down to exactly 540 x 960 at i = 0, the size of
        // the fresh window. Only then can the two captures be compared pixel by pixel.
        for (int i = 9; i >= 0; i--)
        {
            resized.Resize(540 + 50 * i, 960 + 20 * i);
            second.Frame();
            // While the size keeps changing, the picture drawn at the first size is reused, so the
            // count stays at 1.
            Assert.Equal(1, picture.TimesDrawn);
            var (scale, origin) = second.View;
            // The card extends 350 units sideways and 150 vertically from its centre, so this
            // point is 20 units inside two of its edges. The backdrop's colour here would mean
            // that the reused picture wasn't scaled or placed correctly.
            Assert.NotEqual(second.Backdrop.Outer, resized.PixelAt((int)(origin.X - 330 * scale), (int)(origin.Y + 130 * scale)));
        }

        // The sharp redraw happens only after the last resize, so the capture has to wait for it.
        second.RunFor(0.2);
        using var expected = fresh.Capture();
        using var actual = resized.Capture();
        Assert.Equal(expected.Pixels, actual.Pixels);
    }

    [Fact]
    public void A_document_too_tall_for_one_cached_picture_is_drawn_to_its_end()
    {
        var host = new HeadlessHost();
        using var app = new EngineApp(host);
        var document = new SceneObject("document");
        document.AddComponent<PictureBoundary>();
        document.Transform.SetSize(new Vector2(400, 20_000));
        // Half the height is 10,000, so an offset of 9,900 leaves the screen's centre just 100
        // units from one end of the document.
        document.Transform.AnchoredPosition = new Vector2(0, 9_900);
        document.AddComponent(new Panel { Style = new SurfaceStyle { Face = [SKColors.Green] } });
        app.Frame();
        Assert.Equal(SKColors.Green, host.PixelAt(540, 960));
    }

    /// <summary>With perspective, the nearer edge appears taller than the card, and the farther one shorter.</summary>
    [Theory]
    [InlineData(50, true, false)]
    [InlineData(-50, false, true)]
    public void A_card_turned_sideways_is_drawn_in_perspective(float degrees, bool isLeftNear, bool isRightNear)
    {
        var host = new HeadlessHost();
        using var app = new EngineApp(host);
        var card = new SceneObject("card");
        card.Transform.SetSize(new Vector2(600, 600));
        card.AddComponent(new Panel { Style = new SurfaceStyle { Face = [SKColors.Green] } });
        card.AddComponent<PictureBoundary>();
        card.Transform.LocalAngles = new Vector3(0, degrees, 0);
        app.Frame();
        Assert.Equal((isLeftNear, isRightNear), (IsGreen(-180), IsGreen(170)));

        // The row is 15 pixels above the flat card's top edge at 300, so only an edge enlarged by
        // perspective reaches it. Turning by 50 degrees narrows the half width to about 300 * 0.64
        // = 193, which is why the columns are closer in than that.
        bool IsGreen(int x) => host.PixelAt(540 + x, 960 - 315) == SKColors.Green;
    }

    [Fact]
    public void A_card_that_fills_a_growing_box_grows_with_it()
    {
        var host = new HeadlessHost();
        using var app = new EngineApp(host);
        var box = new SceneObject("box");
        box.Transform.SetSize(new Vector2(400, 200));
        var card = new SceneObject("card");
        card.SetParent(box);
        card.Transform.Stretch();
        card.AddComponent(new Panel { Style = new SurfaceStyle { Face = [SKColors.Green] } });
        card.AddComponent<PictureBoundary>();
        app.Frame();
        box.Transform.SetSize(new Vector2(400, 600));
        app.Frame();
        // 280 is beyond the old half height of 100 but within the new one of 300, so a stale
        // picture would leave this pixel uncovered.
        Assert.Equal(SKColors.Green, host.PixelAt(540, 960 + 280));
    }

    /// <summary>Panels with the same style share a cached picture, which must look right at every position.</summary>
    [Fact]
    public void Panels_look_the_same_when_drawn_from_a_cached_picture()
    {
        using var expected = Draw(isKept: false);
        using var actual = Draw(isKept: true);
        // Red and blue differences are added up per pixel, and a sum of 32 is tolerated for
        // slightly different smoothing at the edges.
        Assert.All(expected.Pixels.Zip(actual.Pixels), pair => Assert.InRange(Math.Abs(pair.First.Red - pair.Second.Red) + Math.Abs(pair.First.Blue - pair.Second.Blue), 0, 32));

        static SKBitmap Draw(bool isKept)
        {
            var host = new HeadlessHost(540, 960);
            using var app = new EngineApp(host);
            var style = new SurfaceStyle { Face = [SKColors.White, SKColors.Red], Radius = 40, Depth = 12, Edge = SKColors.Blue, Shadow = SKColors.Black, ShadowBlur = 20, ShadowDrop = 8 };
            // The odd and fractional offsets, like the odd width of 701, put edges between whole
            // pixels, where a reused picture is most likely to differ.
            foreach (var place in new Vector2[] { new(0, 500), new(13, 1), new(-30.5f, -500.5f) })
            {
                var card = new SceneObject("card");
                card.Transform.SetSize(new Vector2(701, 300));
                card.Transform.AnchoredPosition = place;
                card.AddComponent(new Panel { Style = style });
                if (isKept)
                {
                    card.AddComponent<PictureBoundary>();
                }
            }

            app.Frame();
            // Pressing one card after the first frame gives it a look that the other two, which
            // share its style, must not take on.
            app.Scene.Roots[1].GetComponent<Panel>()!.Pressed = 1;
            app.Frame();
            return host.Capture();
        }
    }

    private static PictureBoundary Card()
    {
        var card = new SceneObject("card");
        card.Transform.SetSize(new Vector2(700, 300));
        card.AddComponent(new Panel { Style = new SurfaceStyle { Face = [SKColors.White] } });
        card.AddComponent(new Label { Text = "Sharp letters", Style = new TextStyle { Size = 80, Color = SKColors.Black } });
        return card.AddComponent<PictureBoundary>();
    }
}
