/*
 * Checks the light around the game when the window is wider or taller than the game's screen.
 * AddGround covers the screen with a colour or gradient, RunFor gives the surroundings time to
 * follow, and pixels outside the screen are then read. FramesDrawn shows whether drawing stops
 * once nothing changes.
 */
using SkiaSharp;

namespace Studio.Engine.Tests;

/// <summary>Tests the area around the game in a window with different proportions.</summary>
public sealed class SurroundingsTest
{
    [Theory]
    [InlineData(600, 320, 150, 160, 20, 160)]
    [InlineData(180, 640, 90, 130, 90, 20)]
    public void The_area_around_the_game_follows_its_edge_colours_and_is_not_redrawn_while_it_is_still(int width, int height, int nearX, int nearY, int farX, int farY)
    {
        var host = new HeadlessHost(width, height);
        using var app = new EngineApp(host);
        var ground = AddGround(SKColors.Red);
        app.RunFor(1);
        Assert.True(host.PixelAt(nearX, nearY).Red > 180, "The light ends at the screen's edge");
        // The far point must still be lit but be at least 30 darker than the near one, so the
        // light fades instead of filling the area evenly.
        Assert.InRange(host.PixelAt(farX, farY).Red, 60, host.PixelAt(nearX, nearY).Red - 30);

        ground.Style = new SurfaceStyle { Face = [SKColors.Lime] };
        app.RunFor(2);
        Assert.True(host.PixelAt(nearX, nearY).Green > 180, "The light doesn't follow the screen");

        int drawn = host.FramesDrawn;
        app.RunFor(2);
        Assert.Equal(drawn, host.FramesDrawn);
    }

    /// <summary>The colours must not be those that were previously shown above and below the screen.</summary>
    [Fact]
    public void Widening_the_window_immediately_shows_the_colours_of_the_left_and_right_screen_edges()
    {
        var host = new HeadlessHost(180, 640);
        using var app = new EngineApp(host);
        AddGround(SKColors.Red, SKColors.Blue);
        app.RunFor(1);
        host.Resize(600, 320);
        // The wait is kept short so that a slow fade from the old colours fails the test.
        app.RunFor(0.05);
        // The gradient runs from red at the top to blue at the bottom. The points are at the lower
        // left and the upper right, where colours left over from the old areas above and below
        // would be the wrong way round.
        Assert.True(host.PixelAt(150, 300).Blue > 100, "The upper edge's colour is on the left");
        Assert.True(host.PixelAt(450, 20).Red > 100, "The lower edge's colour is on the right");
    }

    /// <summary>For example, when a dialog full of confetti opens above a bright screen.</summary>
    [Fact]
    public void The_area_around_the_game_darkens_with_the_screen_even_while_objects_keep_moving()
    {
        var host = new HeadlessHost(180, 640);
        using var app = new EngineApp(host);
        var ground = AddGround(SKColors.White);
        var confetti = new SceneObject("Confetti").AddComponent<Panel>();
        confetti.Style = new SurfaceStyle { Face = [SKColors.Red] };
        float way = 0;
        // Moving on each tick means that the screen never becomes still, so an update that waits
        // for stillness would not arrive.
        app.Ticked += () => confetti.Transform.AnchoredPosition = new(way += 1, 0);
        app.RunFor(1);
        ground.Style = new SurfaceStyle { Face = [SKColors.Black] };
        app.RunFor(0.6);
        // The confetti is pure red, so green can come only from the light of the ground while it
        // was white.
        Assert.InRange(host.PixelAt(90, 130).Green, 0, 40);
    }

    private static Panel AddGround(params SKColor[] colors)
    {
        var ground = new SceneObject("Ground").AddComponent<Panel>();
        ground.Transform.Stretch();
        ground.Style = new SurfaceStyle { Face = colors };
        return ground;
    }
}
