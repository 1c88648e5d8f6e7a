/*
 * Checks a loading screen that must stay alive while the content behind it takes long to draw. The
 * constructor builds a green curtain with a runner that moves by itself, and each test adds
 * pictures that sleep while drawing. Their Drawn callback reads the host's pixels in the middle of
 * a frame, which shows what a viewer would see at that moment. These tests use real time, so their
 * limits are wide.
 */
using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

public sealed class CurtainTest : IDisposable
{
    private readonly HeadlessHost _host = new(108, 192) { IsHeadless = false };
    private readonly EngineApp _app;
    private readonly SceneObject _curtain;
    private readonly Runner _runner;

    public CurtainTest()
    {
        _app = new EngineApp(_host);
        _curtain = Node("Curtain", SKColors.Green);
        _runner = Node("Runner", SKColors.Yellow, _curtain).AddComponent<Runner>();
        // Node stretches the object over its parent; anchoring it to the centre gives it a fixed
        // size and lets its position be measured.
        _runner.Transform.AnchorMin = _runner.Transform.AnchorMax = new Vector2(0.5f);
        _runner.Transform.SetSize(new Vector2(100));
        _curtain.AddComponent<Curtain>();
        // Draws the curtain once, so that it is already on the screen when a test starts its slow
        // frame.
        _app.Frame();
    }

    [Fact]
    public void The_loading_screen_keeps_animating_during_a_long_frame_and_hides_unfinished_content()
    {
        var seen = new List<SKColor>();
        // Index 0 places this before the curtain among its siblings, so the curtain covers it.
        var behind = new SceneObject("Behind") { SiblingIndex = 0 };
        behind.Transform.Stretch();
        for (int i = 0; i < 6; i++)
        {
            var part = Node("Part", SKColors.Red, behind).AddComponent<SlowPicture>();
            part.Drawn = () => seen.Add(_host.PixelAt(5, 5));
        }

        int before = _host.FramesDrawn;
        float place = _runner.Transform.AnchoredPosition.X;
        _app.Frame();
        // Six pictures of 40 ms make this one call last at least 0.24 s. More than one drawn frame
        // means that the curtain was shown again in between.
        Assert.InRange(_host.FramesDrawn - before, 2, 7);
        Assert.InRange(_runner.Transform.AnchoredPosition.X - place, 40, 2000);
        Assert.Equal(SKColors.Green, _host.PixelAt(5, 5));
        Assert.Equal(6, seen.Count);
        // The red parts were being drawn at these moments, yet the screen still showed the
        // curtain.
        Assert.All(seen, color => Assert.Equal(SKColors.Green, color));

        // After the curtain is removed, nothing of it remains on the screen.
        _curtain.SetActive(false);
        _app.Frame();
        using var shown = _host.Capture();
        Assert.All(shown.Pixels, pixel => Assert.Equal(SKColors.Red, pixel));
        Assert.Empty(_app.Log.Errors);
    }

    [Fact]
    public void Loading_screen_animations_run_in_real_time_during_slow_frames()
    {
        var behind = new SceneObject("Behind") { SiblingIndex = 0 };
        behind.Transform.Stretch();
        for (int i = 0; i < 3; i++)
        {
            Node("Part", SKColors.Red, behind).AddComponent<SlowPicture>();
        }

        float place = _runner.Transform.AnchoredPosition.X;
        var watch = Stopwatch.StartNew();
        double last = 0;
        for (int i = 0; i < 4; i++)
        {
            // Marks one part as changed so that the content behind the curtain has to be drawn
            // again in each round.
            behind.Children[0].MarkChanged();
            double now = watch.Elapsed.TotalSeconds;
            // The step is capped at 0.05 s, which can be less than the slow frame really took, so
            // the runner cannot rely on it.
            _app.Frame(Math.Min(now - last, 0.05));
            last = now;
        }

        // At 1000 units per second the distance may not exceed the real time by more than 60
        // units. After 0.5 s the limit is 560, so time counted twice would fail.
        Assert.InRange(_runner.Transform.AnchoredPosition.X - place, 100, 1000 * watch.Elapsed.TotalSeconds + 60);
    }

    [Fact]
    public void Cached_pictures_on_the_loading_screen_are_never_shown_half_drawn()
    {
        var card = Node("Card", SKColors.Blue, _curtain);
        card.SiblingIndex = 0;
        card.AddComponent<PictureBoundary>();
        var seen = new List<SKColor>();
        for (int i = 0; i < 3; i++)
        {
            Node("Part", SKColors.Blue, card).AddComponent<SlowPicture>().Drawn = () => seen.Add(_host.PixelAt(5, 5));
        }

        // The first frame fills the card's cache. The samples are then cleared, so just the
        // redrawing of an existing picture is judged.
        _app.Frame();
        card.MarkChanged();
        seen.Clear();
        _app.Frame();
        Assert.Equal(3, seen.Count);
        // The card must keep showing its old blue picture while the new one is drawn; green would
        // mean that an emptied cache became visible.
        Assert.All(seen, color => Assert.Equal(SKColors.Blue, color));
    }

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// Without a parent the object stays at the root of the scene.
    /// </summary>
    private static SceneObject Node(string name, SKColor color, SceneObject? parent = null)
    {
        var node = new SceneObject(name);
        node.SetParent(parent);
        node.Transform.Stretch();
        node.AddComponent(new Paint { Color = color });
        return node;
    }

    private sealed class Runner : Component, IMovesAlone
    {
        /// <summary>
        /// Uses the engine's separate step for things that move alone instead of the frame's normal
        /// time, and shares Move so that the speed is the same however it is advanced.
        /// </summary>
        protected override void Update() => Move(App.StepAlone);

        public void Move(float seconds) => Transform.AnchoredPosition += new Vector2(seconds * 1000, 0);
    }

    private sealed class SlowPicture : Graphic
    {
        public Action Drawn { get; set; } = () => { };

        protected override void Draw(in DrawContext context)
        {
            // Sleeps before reporting, so that real time has passed when the callback looks at the
            // screen. The red or blue itself comes from the Paint that Node adds.
            Thread.Sleep(40);
            Drawn();
        }
    }
}
