/*
 * Drives simulated mouse, touch and key input through a test stage and checks which callbacks
 * reach the objects under the pointer. The private Key method builds a panel with a KeyProbe, and
 * each probe writes to the list shared by the whole test, so the expected logs also fix the order
 * of events between objects. Input comes either from stage helpers, whose origin is the screen
 * centre, or as raw host events in pixels that take effect when a frame runs. xUnit creates a new
 * instance for each test, so the stage and the log start fresh.
 */
using System.Numerics;

namespace Studio.Engine.Tests;

/// <summary>Tests the behaviour of pointer events that keyboards, carousels and buttons rely on.</summary>
public sealed class PointerTest : IDisposable
{
    private readonly Stage _stage = new();
    private readonly List<string> _log = [];

    [Fact]
    public void A_finger_that_slides_over_a_key_is_released_once_at_the_end()
    {
        Key("keys", 0, 600);
        _stage.Drag(new Vector2(-100, 0), new Vector2(200, 0), 4, rests: false);
        // Four drag steps give four drag lines. Pointer 0 still hovers over the key after the
        // release, so no exit follows the up; the touches 1 and 2 in the next test do exit when
        // they are lifted.
        Assert.Equal(["keys enter 0", "keys down 0", "keys drag 0", "keys drag 0", "keys drag 0", "keys drag 0", "keys up 0"], _log);
    }

    [Fact]
    public void Each_finger_enters_and_leaves_objects_independently()
    {
        Key("left", -200, 200);
        Key("right", 200, 200);
        _stage.Pointer(HostEventKind.PointerDown, new Vector2(-200, 0), 1);
        _stage.Pointer(HostEventKind.PointerDown, new Vector2(200, 0), 2);
        Assert.Equal(["left enter 1", "left down 1", "right enter 2", "right down 2"], _log);
        _log.Clear();
        _stage.Pointer(HostEventKind.PointerUp, new Vector2(-200, 0), 1);
        _stage.Pointer(HostEventKind.PointerUp, new Vector2(200, 0), 2);
        Assert.Equal(["left up 1", "left exit 1", "right up 2", "right exit 2"], _log);
    }

    [Fact]
    public void Pointer_moves_within_a_frame_are_merged_and_the_release_reports_the_last_move()
    {
        var carousel = Key("carousel", 0, 600);
        _stage.Press(Vector2.Zero);
        _stage.Move(new Vector2(40, 0));
        _log.Clear();
        // Posts ten moves without running a frame between them. Stage x 40 is host x 580 (centre
        // 540), and the last move is at 600, so the merged drag has a delta of 600 - 580 = 20.
        for (int i = 1; i <= 10; i++)
        {
            _stage.Host.Post(new HostEvent(HostEventKind.PointerMove, 0, new Vector2(580 + 2 * i, 960)));
        }

        _stage.App.Frame();
        Assert.Equal(20, carousel.LastDelta);
        Assert.Equal(["carousel drag 0"], _log);
        // Stage x 60 is host x 600, where the pointer already is. OnDragEnd overwrites LastDelta,
        // so 20 proves that the release repeats the delta of the last move instead of reporting 0.
        _stage.Release(new Vector2(60, 0));
        Assert.Equal(20, carousel.LastDelta);
    }

    [Theory]
    [InlineData(HostEventKind.Paused)]
    [InlineData(HostEventKind.FocusLost)]
    public void Touches_end_when_the_window_is_paused_or_loses_focus(HostEventKind loss)
    {
        var list = Key("list", 0, 600);
        _stage.Press(Vector2.Zero);
        _stage.Move(new Vector2(40, 0));
        _stage.Host.Post(new HostEvent(loss));
        _stage.App.Frame();
        // HasEnded shows that the drag was closed with OnDragEnd and not just forgotten; the later
        // move and release must not revive it.
        Assert.Equal((true, 0), (list.HasEnded, _stage.App.Input.TouchCount));
        _log.Clear();
        _stage.Move(new Vector2(80, 0));
        _stage.Release(new Vector2(80, 0));
        Assert.DoesNotContain(_log, line => line.Contains("drag", StringComparison.Ordinal) || line.Contains("click", StringComparison.Ordinal));
    }

    [Fact]
    public void A_new_press_ends_an_earlier_press_that_was_never_released()
    {
        Key("left", -200, 200);
        Key("right", 200, 200);
        _stage.Press(new Vector2(-200, 0));
        _log.Clear();
        _stage.Press(new Vector2(200, 0));
        // The first object gets its up and exit before the second gets its enter and down, so a
        // handler never sees two presses of pointer 0 at once.
        Assert.Equal(["left up 0", "left exit 0", "right enter 0", "right down 0"], _log);
    }

    [Fact]
    public void An_exception_in_a_pointer_handler_does_not_stop_later_handlers()
    {
        var key = Key("key", 0, 600);
        key.Fails = true;
        // The errors are expected here, so they are kept out of the console; the test reads them
        // from Log.Errors.
        _stage.App.Log.ToConsole = false;
        _stage.Host.Post(new HostEvent(HostEventKind.PointerDown, 0, new Vector2(540, 960)));
        _stage.Host.Post(new HostEvent(HostEventKind.PointerMove, 0, new Vector2(640, 960)));
        _stage.Host.Post(new HostEvent(HostEventKind.PointerUp, 0, new Vector2(640, 960)));
        _stage.App.Frame();
        // Tell throws on down, drag and up, but OnDragEnd doesn't call it, so HasEnded can only be
        // set if input handling goes on after the earlier exceptions.
        Assert.True(key.HasEnded);
        Assert.Contains("key:KeyProbe", _stage.App.Log.Errors[^1]);
    }

    [Fact]
    public void Holding_the_Escape_key_closes_only_one_thing()
    {
        var field = _stage.Make<InputField>(400, 96);
        field.TakeFocus();
        // The name is qualified because plain Key means this class's helper method here.
        _stage.Host.Post(new HostEvent(HostEventKind.KeyDown, Key: Engine.Key.Escape));
        _stage.App.Frame();
        Assert.Null(_stage.App.Input.Focus);
        // A second KeyDown without a KeyUp in between is what a held key sends. It must not count
        // as a new press, or one long press would close the field and then something else.
        _stage.Host.Post(new HostEvent(HostEventKind.KeyDown, Key: Engine.Key.Escape));
        _stage.App.Frame();
        Assert.False(_stage.App.Input.WasPressed(Engine.Key.Escape));
    }

    [Fact]
    public void An_object_that_appears_under_a_resting_mouse_gets_an_enter_event()
    {
        var key = Key("key", 0, 300);
        // The key spans y -100 to 100, so the mouse at y 400 misses it and nothing is logged yet.
        _stage.Move(new Vector2(0, 400));
        key.Transform.AnchoredPosition = new Vector2(0, 400);
        // No pointer event is posted while time runs, so the enter has to come from the input
        // system looking again at what lies under the mouse, within 0.15 seconds.
        _stage.App.RunFor(0.15);
        Assert.Equal(["key enter 0"], _log);
        Key("above", 0, 300).Transform.AnchoredPosition = new Vector2(0, 400);
        _stage.App.RunFor(0.15);
        Assert.Equal(["key enter 0", "key exit 0", "above enter 0"], _log);
    }

    [Fact]
    public void Objects_outside_the_visible_screen_cannot_be_clicked()
    {
        Key("parked", 1000, 400);
        _stage.Host.Resize(2400, 1920);
        // The resized window has its centre at x 1200, so host x 2200 lies 1000 to the right, at
        // the middle of the object. The click would hit if only the object's bounds counted.
        _stage.Host.PostClick(2200, 960);
        _stage.App.Frame();
        Assert.Empty(_log);
    }

    /// <summary>A player who taps a button twice must not hit what its panel has covered.</summary>
    [Theory]
    [InlineData(0.05, false)]
    [InlineData(0.3, true)]
    public void The_second_half_of_a_double_tap_does_not_reach_what_the_first_has_uncovered(double pause, bool isReached)
    {
        // Created before the panel and with the same bounds, so the panel covers it until Closing
        // deactivates the panel on the first tap.
        Key("below", 0, 200);
        var panel = new SceneObject("panel");
        panel.Transform.SetSize(new Vector2(200));
        panel.AddComponent<Panel>();
        panel.AddComponent(new Closing());
        _stage.Tap(Vector2.Zero);
        Assert.False(panel.ActiveSelf);
        _log.Clear();
        // A pause of 0.05 seconds still counts as part of the double tap, while after 0.3 seconds
        // the tap is a new one and reaches the uncovered key.
        _stage.App.RunFor(pause);
        _stage.Tap(Vector2.Zero);
        Assert.Equal(isReached, _log.Contains("below down 0"));
    }

    [Fact]
    public void A_transparent_group_blocks_touches_until_this_is_turned_off()
    {
        Key("key", 0, 200);
        var above = new SceneObject("above");
        var group = above.AddComponent<CanvasGroup>();
        group.Alpha = 0;
        var cover = new SceneObject("cover");
        cover.SetParent(above);
        cover.Transform.SetSize(new Vector2(300));
        cover.AddComponent<Panel>();
        var order = cover.AddComponent<SortingOverride>();
        // Checks the group both with and without the sorting override on its child, since the
        // override must not detach the cover from the group's touch setting. Alpha stays 0
        // throughout and doesn't let touches through by itself.
        foreach (bool isLifted in new[] { false, true })
        {
            order.Enabled = isLifted;
            group.BlocksTouches = true;
            Assert.Same(cover, _stage.App.Input.ObjectAt(Vector2.Zero));
            group.BlocksTouches = false;
            Assert.Equal("key", _stage.App.Input.ObjectAt(Vector2.Zero)!.Name);
        }
    }

    public void Dispose() => _stage.Dispose();

    private KeyProbe Key(string name, float x, float width)
    {
        var node = new SceneObject(name);
        node.Transform.SetSize(new Vector2(width, 200));
        node.Transform.AnchoredPosition = new Vector2(x, 0);
        node.AddComponent<Panel>();
        // Replaces the probe's own list with the shared one. AddComponent returns the base type
        // here, hence the cast.
        return (KeyProbe)node.AddComponent(new KeyProbe { Log = _log });
    }

    private sealed class Closing : Component, IPointerClick
    {
        public void OnPointerClick(PointerEvent e) => SceneObject.SetActive(false);
    }

    private sealed class KeyProbe : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IDrag
    {
        public List<string> Log = [];
        public float LastDelta;
        public bool HasEnded;
        public bool Fails;

        public void OnPointerDown(PointerEvent e) => Tell("down", e);

        public void OnPointerUp(PointerEvent e) => Tell("up", e);

        public void OnPointerEnter(PointerEvent e) => Tell("enter", e);

        public void OnPointerExit(PointerEvent e) => Tell("exit", e);

        /// <summary>
        /// Begin and end of a drag are left out of the log, so the expected lists hold only enter,
        /// down, drag, up and exit.
        /// </summary>
        public void OnDragBegin(PointerEvent e) { }

        public void OnDrag(PointerEvent e)
        {
            Tell("drag", e);
            LastDelta = e.Delta.X;
        }

        public void OnDragEnd(PointerEvent e)
        {
            HasEnded = true;
            LastDelta = e.Delta.X;
        }

        private void Tell(string what, PointerEvent e)
        {
            // Logs before throwing, so a failing probe still leaves a trace of the call.
            Log.Add($"{SceneObject.Name} {what} {e.PointerId}");
            if (Fails)
            {
                throw new InvalidOperationException("broken");
            }
        }
    }
}
