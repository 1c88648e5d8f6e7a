/*
 * Checks the sizing of pictures, the filters that resize sprites, and the Safe setters on null and
 * destroyed objects. Each test builds its objects in code, apart from a slider that comes from a
 * layout. Expected sizes and pixels are exact, so a change of rounding or sampling shows up here.
 */
using System.Numerics;
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class ImagesTest : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each case has its own
    /// engine, which Dispose ends.
    /// </summary>
    private readonly EngineApp _app = new(new HeadlessHost(54, 96));

    /// <summary>
    /// The sprite is twice as wide as high. In the first row, padding takes a tenth of 300 and
    /// leaves 270, so the height is 135. In the second, a quarter turn puts the picture's width
    /// along the parent's height of 150, which gives 150 by 75. A half turn changes nothing: a
    /// width of 100 gives a height of 50.
    /// </summary>
    [Theory]
    [InlineData(300, 300, 0, 0.1f, 270, 135)]
    [InlineData(300, 150, 90, 0, 150, 75)]
    [InlineData(100, 400, 180, 0, 100, 50)]
    public void A_picture_is_resized_to_fit_its_parent(float width, float height, float turn, float padding, float expectedWidth, float expectedHeight)
    {
        var parent = new SceneObject("Parent");
        parent.Transform.SizeDelta = new Vector2(width, height);
        var image = new SceneObject("Image").AddComponent<Picture>();
        image.SceneObject.SetParent(parent);
        image.Transform.Rotation = turn;
        image.Sprite = Sprite.FromPixels("test", 200, 100, new byte[200 * 100 * 4]);
        Assert.Equal(new Vector2(expectedWidth, expectedHeight), image.SizeToParent(padding));
        Assert.Equal(new Vector2(expectedWidth, expectedHeight), image.Transform.Size);
    }

    /// <summary>
    /// Halving four pixels leaves two. For the second one, Nearest takes the pixel 80, while
    /// Average gives 60, the mean of 40 and 80. Doubling moves in half-pixel steps, so values such
    /// as 20 appear between 0 and 40, and the last 120 is repeated because no pixel follows it.
    /// </summary>
    [Theory]
    [InlineData(ImageFilterMode.Nearest, 0.5f, "0 80")]
    [InlineData(ImageFilterMode.Average, 0.5f, "0 60")]
    [InlineData(ImageFilterMode.Biliner, 2, "0 20 40 60 80 100 120 120")]
    public void Resizing_an_image_uses_the_selected_filter(ImageFilterMode mode, float scale, string expected)
    {
        byte[] pixels = [.. new byte[] { 0, 40, 80, 120 }.SelectMany(grey => new byte[] { grey, grey, grey, 255 })];
        var resized = TextureUtils.ResizeTexture(Sprite.FromPixels("test", 4, 1, pixels), mode, scale);
        // Red, green and blue are equal in the source, so the first byte of each pixel is enough
        // to compare.
        Assert.Equal(expected, string.Join(' ', resized.ToPixels().Chunk(4).Take(resized.Width).Select(pixel => pixel[0])));
    }

    [Fact]
    public void Safe_setters_skip_missing_objects_and_clamp_values()
    {
        var gone = new SceneObject("Gone");
        var here = new SceneObject("Here");
        gone.Destroy();
        new[] { gone, null, here }.SafeSetActive(false);
        Assert.False(here.ActiveSelf);
        var label = here.AddComponent<TextLabel>();
        new List<TextLabel?> { null, label }.SafeSetText("Hello");
        // Channels outside 0 to 255 are clamped: -5 becomes 0 and 300 becomes 255.
        label.SafeSetColor(new ProtoColor { R = 255, G = 128, B = -5, A = 300 });
        Assert.Equal(("Hello", new SKColor(255, 128, 0, 255)), (label.Text, label.Color));
        var panel = here.AddComponent<Panel>();
        panel.Style = new() { Radius = 8, Face = [SKColors.White, SKColors.Black] };
        panel.SafeSetColor(SKColors.Red);
        // The new colour replaces both face colours with a single one, but the radius of the old
        // style has to survive.
        Assert.Equal((8, SKColors.Red), (panel.Style.Radius, Assert.Single(panel.Style.Face)));
        var slider = _app.Layouts.Create<Slider>("UI/Widgets/Slider");
        foreach (var (value, expected) in new[] { (1.7f, 1f), (-0.2f, 0f), (0.4f, 0.4f) })
        {
            slider.SafeSetValue(value);
            Assert.Equal(expected, slider.Value);
        }
    }

    public void Dispose() => _app.Dispose();
}
