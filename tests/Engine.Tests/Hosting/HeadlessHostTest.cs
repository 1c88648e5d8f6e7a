/*
 * Tests the app on a host without a window: clicks at several sizes, the clock, drawing only when
 * needed, and which addresses may be opened. Tests post events to the host and advance the app by
 * Frame, RunFor or Run, then read pixels or the count of drawn frames. ClickedBox turns from red
 * to lime when clicked, so a pixel shows whether a click arrived.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

public sealed class HeadlessHostTest
{
    [Theory]
    [InlineData(540, 960, 270, 300)]
    [InlineData(1600, 900, 800, 281.25f)]
    public void Clicks_hit_the_right_object_at_any_window_size(int width, int height, float x, float y)
    {
        var host = new HeadlessHost(200, 100);
        using var app = new EngineApp(host);
        var box = new SceneObject("box");
        box.Transform.AnchoredPosition = new Vector2(0, 360);
        box.Transform.SizeDelta = new Vector2(200, 200);
        box.AddComponent<ClickedBox>();
        app.Frame();
        // The first frame was laid out at 200 by 100, so the new size must reach both drawing and
        // clicks. At 540 by 960 the scale is 0.5, which puts the box 180 pixels above the centre,
        // at y = 300.
        host.Resize(width, height);
        app.Frame();
        Assert.Equal(SKColors.Red, host.PixelAt((int)x, (int)y));
        // Misses the box: 6% of 960 is 57.6 pixels, but the box reaches only 50 from its centre.
        // It must stay red.
        host.PostClick(x, y + height * 0.06f);
        app.Frame();
        Assert.Equal(SKColors.Red, host.PixelAt((int)x, (int)y));
        host.PostClick(x, y);
        app.Frame();
        Assert.Equal(SKColors.Lime, host.PixelAt((int)x, (int)y));

        // Gives the app time to settle after the click. In the second that follows nothing
        // changes, so no frame may be drawn.
        app.RunFor(0.3);
        int drawn = host.FramesDrawn;
        app.RunFor(1);
        Assert.Equal(drawn, host.FramesDrawn);

        // The folder "new" does not exist yet, so SavePng has to create it.
        string file = Path.Combine(Directory.CreateTempSubdirectory().FullName, "new", "screen.png");
        host.SavePng(file);
        using var saved = SKBitmap.Decode(file);
        Assert.Equal((width, height, SKColors.Lime), (saved.Width, saved.Height, saved.GetPixel((int)x, (int)y)));
        Directory.Delete(Path.GetDirectoryName(Path.GetDirectoryName(file))!, true);
    }

    [Fact]
    public void The_clock_of_a_running_app_follows_real_time()
    {
        using var app = new EngineApp(new HeadlessHost(54, 96));
        app.Ticked += () =>
        {
            if (app.Clock.FrameCount == 4)
            {
                app.Quit();
            }
        };
        var watch = System.Diagnostics.Stopwatch.StartNew();
        app.Run();
        // The stopwatch starts before Run and stops after it, so the app's time cannot exceed it
        // by more than rounding. The lower bound shows that the frames waited instead of rushing
        // through.
        Assert.InRange(app.Clock.RealTime, 0.03, watch.Elapsed.TotalSeconds + 0.01);
    }

    [Fact]
    public void Nothing_is_drawn_while_the_window_is_minimised()
    {
        var host = new HeadlessHost(54, 96);
        using var app = new EngineApp(host);
        var box = new SceneObject("box");
        box.AddComponent<ClickedBox>();
        var drawn = new List<int>();
        app.Ticked += () =>
        {
            // Changes the scene in every frame.
            box.Transform.AnchoredPosition = new Vector2(app.Clock.FrameCount, 0);
            // Ticked comes before the frame is drawn, so this counts the frames before the current
            // one.
            drawn.Add(host.FramesDrawn);
            switch (app.Clock.FrameCount)
            {
                case 3: host.Post(new HostEvent(HostEventKind.Paused)); break;
                case 8: host.Post(new HostEvent(HostEventKind.Resumed)); break;
                case 10: app.Quit(); break;
            }
        };
        app.Run();
        // Frame 3 is still drawn, as the pause posted in it takes effect in frame 4. The resume
        // posted in frame 8 takes effect in frame 9, whose drawing shows up in the last number.
        Assert.Equal([0, 1, 2, 3, 3, 3, 3, 3, 3, 4], drawn);
    }

    /// <summary>
    /// Web, mail and SMS addresses pass, even with a space in the query. File addresses, paths and
    /// bare program names must be refused, since opening them could start a program.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/?a=b c", true)]
    [InlineData("mailto:someone@example.com?body=hi", true)]
    [InlineData("sms:?body=hi", true)]
    [InlineData("file:///usr/bin/env", false)]
    [InlineData("/usr/bin/env", false)]
    [InlineData(@"C:\Windows\notepad.exe", false)]
    [InlineData(@"\\server\share\program.exe", false)]
    [InlineData("notepad.exe", false)]
    public void Only_web_email_and_SMS_addresses_can_be_opened(string address, bool canOpen) =>
        Assert.Equal(canOpen, WebAddress.CanOpen(address));

    private sealed class ClickedBox : Graphic, IPointerClick
    {
        public ClickedBox() => Color = SKColors.Red;

        public void OnPointerClick(PointerEvent e) => Color = SKColors.Lime;

        protected override void Draw(in DrawContext context) => context.Canvas.DrawRect(context.Rect, new SKPaint { Color = Color });
    }
}
