/*
 * Checks that sprites survive conversion from raw pixels to PNG and back, can be cut and enlarged,
 * reject unusable data, and drop their scaled copies after a resize. Only the last test needs an
 * app; the others use Sprite alone.
 */
using SkiaSharp;

namespace Studio.Engine.Tests;

public class SpriteTest
{
    /// <summary>
    /// Two pixels of four bytes each: opaque red, then blue with alpha 128. The second would come
    /// back with blue near 128 if colours stayed multiplied by their alpha.
    /// </summary>
    private static readonly byte[] RedAndPaleBlue = [255, 0, 0, 255, 0, 0, 255, 128];

    [Fact]
    public void Sprites_keep_their_pixels_when_converted_to_PNG_and_back()
    {
        var sprite = Sprite.FromPixels("two", 2, 1, RedAndPaleBlue);
        Assert.Equal(RedAndPaleBlue, sprite.ToPixels());
        Assert.Equal(RedAndPaleBlue, Sprite.Decode("file", sprite.ToPng())!.ToPixels());
        // A 2 x 2 sprite needs 16 bytes, and the array has 8.
        Assert.Throws<ArgumentException>(() => Sprite.FromPixels("short", 2, 2, RedAndPaleBlue));
    }

    [Fact]
    public void A_region_of_a_sprite_can_be_cut_out_and_enlarged()
    {
        byte[] pixels = [.. Enumerable.Range(0, 8 * 4).SelectMany(i => i % 8 < 4 ? new byte[] { 255, 0, 0, 255 } : [0, 0, 255, 255])];
        var right = Sprite.FromPixels("halves", 8, 4, pixels).Cut(new SKRectI(4, 0, 8, 4), 256, 256);
        Assert.Equal((256, 256), (right.Width, right.Height));
        // The cut starts right beside the red columns, so pure blue in the first pixel shows that
        // enlarging doesn't blend in colours from outside the region.
        Assert.Equal([0, 0, 255, 255], right.ToPixels()[..4]);
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>Not found</html>")]
    [InlineData("\u0089PNG\r\n")]
    public void Decoding_a_download_that_is_not_an_image_returns_null(string text) => Assert.Null(Sprite.Decode("broken", System.Text.Encoding.Latin1.GetBytes(text)));

    /// <summary>While a window was being enlarged, the scaled pictures of each intermediate size used to stay in memory.</summary>
    [Fact]
    public void Resizing_the_window_clears_the_cache_of_scaled_sprites()
    {
        var host = new HeadlessHost(540, 960);
        using var app = new EngineApp(host);
        var sprite = Sprite.FromPixels("dot", 1, 1, [255, 255, 255, 255]);
        app.Frame();
        var old = sprite.At(10, 10, 0);
        host.Resize(600, 1000);
        app.Frame();
        app.RunFor(0.3);
        // The old picture is still referenced here, so a different object means that the cache
        // really let go of it.
        Assert.NotSame(old, sprite.At(10, 10, 0));
    }
}
