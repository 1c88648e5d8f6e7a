using SkiaSharp;

namespace Studio.Engine.Tests;

/// <summary>What is seen beside the game in a window of another shape.</summary>
public sealed class SurroundingsTest
{
    [Theory]
    [InlineData(600, 320, 150, 160, 20, 160)]
    [InlineData(180, 640, 90, 130, 90, 20)]
    public void The_colours_at_the_screens_edge_go_on_to_the_windows_and_rest_with_the_screen(int width, int height, int nearX, int nearY, int farX, int farY)
    {
        var host = new HeadlessHost(width, height);
        using var app = new EngineApp(host);
        var ground = new SceneObject("Ground").AddComponent<Panel>();
        ground.Transform.Stretch();
        ground.Style = new SurfaceStyle { Face = [SKColors.Red] };
        app.RunFor(1);
        Assert.True(host.PixelAt(nearX, nearY).Red > 180, "The light ends at the screen's edge");
        Assert.InRange(host.PixelAt(farX, farY).Red, 60, host.PixelAt(nearX, nearY).Red - 30);

        ground.Style = new SurfaceStyle { Face = [SKColors.Lime] };
        app.RunFor(2);
        Assert.True(host.PixelAt(nearX, nearY).Green > 180, "The light doesn't follow the screen");

        int drawn = host.FramesDrawn;
        app.RunFor(2);
        Assert.Equal(drawn, host.FramesDrawn);
    }
}
