/*
 * Checks the basics of the scene through a headless app: lifecycle order, error handling,
 * reparenting, cloning, cached pictures, clicks and awaits. The private components record what the
 * engine does with them: Recorder lists callbacks, Clicks and Dot count clicks and draws, and
 * Links holds references for the cloning test. The app is created before the objects, and Frame
 * drives updates, drawing and input, while activation and destruction act at once.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests;

public class SceneTest
{
    [Fact]
    public void Lifecycle_callbacks_run_in_the_correct_order()
    {
        using var app = new EngineApp(new HeadlessHost());
        var log = new List<string>();
        var node = new SceneObject("node");
        node.AddComponent(new Recorder { Log = log });
        Assert.Equal(["awake", "enable"], log);
        app.Frame();
        app.Frame();
        node.SetActive(false);
        app.Frame();
        node.SetActive(true);
        app.Frame();
        node.Destroy();
        // The frame while the node is inactive adds nothing, and activating it again gives enable
        // without a second start. Disable and destroy follow Destroy directly, with no frame in
        // between.
        Assert.Equal(["awake", "enable", "start", "update", "late", "update", "late", "disable", "enable", "update", "late", "disable", "destroy"], log);
        Assert.True(node == null);
        // The variable equals null but isn't a null reference, so using it throws the engine's own
        // exception instead of a NullReferenceException.
        Assert.Throws<DestroyedObjectException>(() => node!.Transform);
        Assert.Empty(app.Log.Errors);
    }

    [Fact]
    public void A_failing_update_is_logged_and_does_not_stop_the_frame()
    {
        using var app = new EngineApp(new HeadlessHost());
        // The error is expected, so it is kept out of the console and read from Errors.
        app.Log.ToConsole = false;
        var log = new List<string>();
        new SceneObject("bad").AddComponent(new Recorder { Log = log, Fails = true });
        new SceneObject("good").AddComponent(new Recorder { Log = log });
        app.Frame();
        Assert.Contains("late", log);
        Assert.Contains("bad", Assert.Single(app.Log.Errors));
    }

    [Fact]
    public void Reparenting_can_keep_the_world_position()
    {
        using var app = new EngineApp(new HeadlessHost());
        var a = new SceneObject("a");
        a.Transform.AnchoredPosition = new Vector2(100, 50);
        a.Transform.LocalScale = new Vector3(2);
        a.Transform.Rotation = 30;
        var b = new SceneObject("b");
        b.SetParent(a);
        b.Transform.AnchoredPosition = new Vector2(10, 20);
        var before = b.Transform.WorldCorners();
        b.SetParent(null, keepWorldPlace: true);
        // Comparing all corners rather than the position also catches a lost rotation or scale.
        // Without its parent, b has to take over the 30 degrees and the factor 2 itself.
        foreach (var (old, now) in before.Zip(b.Transform.WorldCorners()))
        {
            Assert.True(Vector3.Distance(old, now) < 0.01f, $"{old} became {now}");
        }
    }

    [Fact]
    public void Clones_redirect_internal_references_and_keep_external_ones()
    {
        using var app = new EngineApp(new HeadlessHost());
        var outside = new SceneObject("outside");
        var root = new SceneObject("root");
        var inner = new SceneObject("inner");
        inner.SetParent(root);
        var links = root.AddComponent<Links>();
        links.Inner = inner;
        links.Outer = outside;
        // The list mixes both kinds of reference, so each element has to be redirected or kept
        // separately.
        links.Many = [inner, outside];
        links.Place = inner.Transform;
        var copy = root.Clone().GetComponent<Links>()!;
        Assert.NotSame(inner, copy.Inner);
        // The copied field must point to the child of the copy, not to another clone of inner made
        // just for the field.
        Assert.Same(copy.SceneObject.Children[0], copy.Inner);
        Assert.Same(outside, copy.Outer);
        Assert.Same(copy.Inner!.Transform, copy.Place);
        Assert.Equal([copy.Inner!, outside], copy.Many);
    }

    [Fact]
    public void A_cached_picture_is_redrawn_only_when_its_content_changes()
    {
        using var app = new EngineApp(new HeadlessHost());
        var card = new SceneObject("card");
        var boundary = card.AddComponent<PictureBoundary>();
        var dot = new SceneObject("dot");
        dot.SetParent(card);
        var graphic = dot.AddComponent<Dot>();
        app.Frame();
        card.Transform.AnchoredPosition = new Vector2(200, 0);
        app.Frame();
        // Moving the card only shifts its cached picture, so the dot inside isn't drawn again.
        Assert.Equal(1, graphic.TimesDrawn);
        Assert.Equal(SKColors.Red, ((HeadlessHost)app.Host).PixelAt(540 + 200, 960));
        graphic.Color = SKColors.Blue;
        app.Frame();
        // The colour of a child counts as content of the boundary above it, so this change makes
        // the second drawing.
        Assert.Equal(2, boundary.TimesDrawn);
        Assert.Equal(SKColors.Blue, ((HeadlessHost)app.Host).PixelAt(540 + 200, 960));
        int frames = ((HeadlessHost)app.Host).FramesDrawn;
        app.Frame();
        // Nothing has changed since the last frame, so none is drawn.
        Assert.Equal(frames, ((HeadlessHost)app.Host).FramesDrawn);
    }

    [Fact]
    public void Clicks_reach_the_nearest_handler_outside_a_disabled_group()
    {
        using var app = new EngineApp(new HeadlessHost());
        var outer = new SceneObject("outer");
        var clicks = outer.AddComponent<Clicks>();
        var middle = new SceneObject("middle");
        middle.SetParent(outer);
        var innerClicks = middle.AddComponent<Clicks>();
        var leaf = new SceneObject("leaf");
        leaf.SetParent(middle);
        leaf.AddComponent<Dot>();
        // Only the leaf has a graphic to hit, and it has no handler, so the click goes up to its
        // nearest ancestor with one.
        Click(app);
        Assert.Equal((0, 1), (clicks.Count, innerClicks.Count));
        var group = middle.AddComponent<CanvasGroup>();
        group.IsInteractable = false;
        Click(app);
        // The group turns off the handler on its own object too, so the click passes middle and
        // reaches outer.
        Assert.Equal((1, 1), (clicks.Count, innerClicks.Count));
        group.BlocksTouches = false;
        Click(app);
        // The leaf no longer catches touches, and nothing else here is drawn, so the click has no
        // target and neither count changes.
        Assert.Equal((1, 1), (clicks.Count, innerClicks.Count));
    }

    [Fact]
    public async Task Awaits_resume_in_the_frame_loop()
    {
        using var app = new EngineApp(new HeadlessHost());
        var log = new List<string>();
        async Task Flow()
        {
            log.Add($"0 at {app.Clock.FrameCount}");
            await app.Waits.Milliseconds(100);
            // The limit is slightly below 0.1 seconds to allow for rounding in the clock.
            log.Add(app.Clock.RealTime > 0.0999 ? "waited" : "too early");
            // The work finishes on another thread, but the code after it must be back on the app's
            // own context.
            await Task.Run(() => { });
            log.Add(SynchronizationContext.Current == app.Context ? "home" : "elsewhere");
        }

        var flow = app.Do(Flow);
        // This depends on another thread, which a busy machine can delay for any number of frames.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            // The flow can resume only while frames run, so the waiting loop has to run them
            // itself.
            app.Frame();
            return flow.IsCompleted;
        }, TimeSpan.FromSeconds(30)));
        // The flow has already ended here. Awaiting it rethrows any exception it ended with.
        await flow;
        Assert.Equal(["0 at 0", "waited", "home"], log);
    }

    private static void Click(EngineApp app)
    {
        var host = (HeadlessHost)app.Host;
        host.PostClick(540, 960);
        // The click is only queued by the host and is handled during the next frame.
        app.Frame();
    }

    private sealed class Recorder : Component
    {
        public List<string> Log = [];
        public bool Fails;

        protected override void Awake() => Log.Add("awake");

        protected override void OnEnable() => Log.Add("enable");

        protected override void Start() => Log.Add("start");

        protected override void Update()
        {
            // Logging comes before the exception, so a failing update still appears in the list.
            Log.Add("update");
            if (Fails)
            {
                throw new InvalidOperationException("broken");
            }
        }

        protected override void LateUpdate() => Log.Add("late");

        protected override void OnDisable() => Log.Add("disable");

        protected override void OnDestroy() => Log.Add("destroy");
    }

    private sealed class Links : Component
    {
        public SceneObject? Inner;
        public SceneObject? Outer;
        public RectTransform? Place;
        public List<SceneObject> Many = [];
    }

    private sealed class Clicks : Component, IPointerClick
    {
        public int Count;

        public void OnPointerClick(PointerEvent e) => Count++;
    }

    private sealed class Dot : Graphic
    {
        public int TimesDrawn;

        public Dot() => Color = SKColors.Red;

        protected override void Draw(in DrawContext context)
        {
            TimesDrawn++;
            using var paint = new SKPaint { Color = Color };
            context.Canvas.DrawRect(context.Rect, paint);
        }
    }
}
