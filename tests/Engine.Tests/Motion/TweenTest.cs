/*
 * Checks the life of single tweens: timing, looping, pausing, killing, completing, callbacks and
 * awaiting. The constructor builds an engine on a host that counts drawn frames, plus one object
 * whose transform is animated. The tests then advance time with Frame or RunFor and compare
 * values, callback counts and redraws. Tests that provoke errors clear the log themselves, because
 * Dispose fails on any entry left in it.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine.Tests.Motion;

public sealed class TweenTest : IDisposable
{
    private readonly HeadlessHost _host = new(108, 192);
    private readonly EngineApp _app;
    private readonly SceneObject _node;
    private readonly RectTransform _place;

    public TweenTest()
    {
        _app = new EngineApp(_host);
        _node = new SceneObject("node");
        _place = _node.Transform;
    }

    public void Dispose()
    {
        Assert.Empty(_app.Log.Errors);
        _app.Dispose();
    }

    [Fact]
    public void A_move_ends_exactly_at_its_target_when_its_duration_is_over()
    {
        _place.AnchoredPosition = new Vector2(100, 0);
        // The target 0.1 is chosen because interpolating from 100 in floats can miss it by a
        // rounding error. The exact comparison below holds only if the end value itself is
        // assigned.
        var move = _place.MoveTo(new Vector2(0.1f, 200), 0.5f).Ease(Ease.Linear);
        _app.Frame(0.25);
        Near(new Vector2(50, 100), _place.AnchoredPosition, 0.1f);
        _app.Frame(0.25);
        Assert.Equal(new Vector2(0.1f, 200), _place.AnchoredPosition);
        Assert.False(move.IsAlive);
        // A finished tween must also leave the engine's list, or finished ones would pile up
        // there.
        Assert.Equal(0, _app.Tweens.Count);
    }

    [Fact]
    public void A_tween_started_during_a_frame_begins_moving_in_the_next_frame()
    {
        _node.AddComponent<MovesAtStart>();
        _app.Frame(0.5);
        // Start runs within this frame, after which the new tween must not yet have used up the
        // frame's 0.5 s. The second frame then brings it halfway, to 50.
        Assert.Equal(0, _place.AnchoredPosition.X);
        _app.Frame(0.5);
        Assert.Equal(50, _place.AnchoredPosition.X, 0.1f);
    }

    [Fact]
    public void Delayed_paused_and_finished_tweens_do_not_redraw_the_screen()
    {
        _node.AddComponent<Panel>();
        // Draws the panel once, so that later redraws can only come from the tweens.
        _app.Frame();
        int drawn = _host.FramesDrawn;
        _place.MoveXTo(10, 0.1f).Delay(1);
        var paused = _place.MoveYTo(10, 0.1f);
        paused.Pause();
        _app.RunFor(0.9);
        Assert.Equal(drawn, _host.FramesDrawn);
        paused.Kill();
        _app.RunFor(0.5);
        int moved = _host.FramesDrawn;
        // The delayed move runs from 1 s to 1.1 s, and just the frames in that short span may
        // redraw.
        Assert.InRange(moved, drawn + 5, drawn + 8);
        _app.RunFor(0.5);
        Assert.Equal(moved, _host.FramesDrawn);

        // An object that moved while it was hidden is redrawn when it is shown again.
        _node.SetActive(false);
        _app.Frame();
        // Read after the frame that removes the object from the screen, since hiding may cause a
        // redraw itself.
        int hidden = _host.FramesDrawn;
        _place.AnchoredPosition = new(50, 0);
        _app.RunFor(0.5);
        Assert.Equal(hidden, _host.FramesDrawn);
        _node.SetActive(true);
        _app.Frame();
        Assert.Equal(hidden + 1, _host.FramesDrawn);
    }

    [Fact]
    public void Rotations_take_the_shorter_way_unless_full_turns_are_requested()
    {
        _place.Rotation = 350;
        _place.TurnTo(10, 1).Ease(Ease.Linear);
        _app.Frame(0.5);
        // From 350 to 10 the shorter way is 20° upwards, so the middle is 360. The longer way back
        // would pass 180.
        Assert.Equal(360, _place.Rotation, 0.01f);
        _app.Frame(0.5);
        // The end is the requested 10, not the equivalent 370 that the movement arrived at.
        Assert.Equal(10, _place.Rotation);
        _place.TurnRoundTo(730, 1).Ease(Ease.Linear);
        _app.Frame(0.5);
        // TurnRoundTo takes the number literally: halfway from 10 to 730 is 370, a full turn more
        // than the shorter way.
        Assert.Equal(370, _place.Rotation, 0.01f);
    }

    [Theory]
    [InlineData(LoopKind.Restart, 25, 75, 100)]
    [InlineData(LoopKind.Yoyo, 75, 75, 100)]
    [InlineData(LoopKind.Incremental, 125, 275, 300)]
    public void The_kind_of_loop_determines_how_a_tween_repeats(LoopKind kind, float inSecond, float inThird, float end)
    {
        int completed = 0;
        _place.MoveXTo(100, 1).Ease(Ease.Linear).Loop(3, kind).OnComplete(() => completed++);
        // 0.25 s into the second loop, Restart is at 25, Yoyo on its way back at 75, and
        // Incremental at 100 + 25. At 2.75 s the third loop stands at 75, or at 200 + 75.
        _app.Frame(1.25);
        Assert.Equal(inSecond, _place.AnchoredPosition.X, 0.01f);
        _app.Frame(1.5);
        Assert.Equal(inThird, _place.AnchoredPosition.X, 0.01f);
        Assert.Equal(0, completed);
        _app.Frame(1.5);
        // The loops end at 3 s. Yoyo's third loop runs forwards, so it also finishes at 100, and
        // the callback runs once for all loops together.
        Assert.Equal(end, _place.AnchoredPosition.X, 0.01f);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void Killing_a_tween_skips_its_completion_callback_but_ends_awaits()
    {
        var log = new List<string>();
        async Task Wait(Tween tween, string name)
        {
            await tween.Ended;
            log.Add(name);
        }

        var byHandle = _place.MoveXTo(100, 1).OnComplete(() => log.Add("completed"));
        var byTarget = _place.ScaleTo(2, 1).OnComplete(() => log.Add("completed"));
        var group = _node.AddComponent<CanvasGroup>();
        var fade = group.FadeTo(0, 1).OnComplete(() => log.Add("faded"));
        // Do runs the waiting code within the engine; the result is discarded because the log
        // shows which waits ended.
        _ = _app.Do(() => Task.WhenAll(Wait(byHandle, "handle"), Wait(byTarget, "target"), Wait(fade, "fade")));
        _app.Frame(0.5);
        byHandle.Kill();
        _place.KillTweens();
        // A frame of zero length lets the waiting code resume without moving the remaining fade.
        _app.Frame(0);
        // The fade animates the CanvasGroup rather than the transform, so KillTweens on the
        // transform leaves it running.
        Assert.Equal(["handle", "target"], log);
        float x = _place.AnchoredPosition.X;
        _app.Frame(0.5);
        Assert.Equal(x, _place.AnchoredPosition.X);
        // The completion callback runs before code that awaits the same tween.
        Assert.Equal(["handle", "target", "faded", "fade"], log);
    }

    [Fact]
    public void A_tween_killed_by_its_own_start_callback_changes_nothing()
    {
        Tween? move = null;
        // The callback uses the variable that this statement assigns, so it relies on OnStart
        // being raised in a later frame and not during the call.
        move = _place.MoveXTo(100, 0.5f).OnStart(() => move!.Kill()).OnComplete(() => _place.Rotation = 90);
        _app.Frame(1);
        Assert.Equal((0, 0), (_place.AnchoredPosition.X, _place.Rotation));
    }

    [Fact]
    public void Completing_a_tween_jumps_to_its_end_even_if_it_loops_endlessly()
    {
        int completed = 0;
        var swing = _place.TurnTo(-8, 0.3f).Loop(LoopKind.Yoyo).OnComplete(() => completed++);
        _app.Frame(0.7);
        swing.Complete();
        // The second call must have no effect: the callback count stays at 1.
        swing.Complete();
        Assert.Equal((-8, 1, false), (_place.Rotation, completed, swing.IsAlive));
    }

    [Fact]
    public void Destroying_the_target_ends_its_tweens_without_callbacks()
    {
        int calls = 0;
        var move = _place.MoveXTo(100, 1).OnComplete(() => calls++);
        var steps = new Sequence().Append(_place.ScaleTo(2, 0.1f)).Append(() => calls++).Loop();
        // A value tween has no target of its own; On ties it to the object so that it ends
        // together with it.
        var bound = _app.Do(() => Tween.Value(0f, 1f, 1, _ => calls++).On(_node));
        _node.Destroy();
        // 2 s is longer than each duration here, so a surviving tween would have raised its
        // callback.
        _app.Frame(2);
        Assert.Equal((false, false, false, 0), (move.IsAlive, steps.IsAlive, bound.IsAlive, calls));
        Assert.True(move.Ended.IsCompleted && steps.Ended.IsCompleted);
    }

    [Fact]
    public void A_failing_callback_is_logged_and_does_not_stop_other_tweens()
    {
        _app.Log.ToConsole = false;
        _place.MoveXTo(100, 0.1f).OnComplete(() => throw new InvalidOperationException("broken"));
        _app.Do(() => Tween.Value(0f, 1f, 0.1f, _ => throw new InvalidOperationException("worse")));
        _place.MoveYTo(100, 0.1f);
        _app.Frame(0.2);
        // Both moves reach their ends, including the one whose completion callback threw.
        Assert.Equal(new Vector2(100, 100), _place.AnchoredPosition);
        // One entry for the callback and one for the setter, as a single 0.2 s frame covers both
        // tweens.
        Assert.Equal(2, _app.Log.Errors.Count);
        _app.Log.Errors.Clear();
    }

    [Fact]
    public void Tweens_can_animate_integers_and_colours_through_setters()
    {
        var seen = new List<int>();
        var color = SKColors.Black;
        Tween.Value(0, 3, 0.3f, seen.Add).Ease(Ease.Linear);
        Tween.Value(SKColors.Black, SKColors.White, 0.2f, c => color = c).Ease(Ease.Linear);
        for (int i = 0; i < 4; i++)
        {
            _app.Frame(0.1);
        }

        // The setter receives one value per frame. The start value 0 is not reported, and the
        // fourth frame comes after the end and adds nothing.
        Assert.Equal([1, 2, 3], seen);
        Assert.Equal(SKColors.White, color);
    }

    [Fact]
    public void Tweens_follow_scaled_time_while_delayed_calls_follow_real_time()
    {
        _app.Clock.Scale = 0.5f;
        int called = 0;
        Tween.Call(1, () => called++);
        _place.MoveXTo(100, 1).Ease(Ease.Linear);
        _app.Frame(0.9);
        Assert.Equal(0, called);
        // One real second has now passed, which triggers the call, but at half speed the tween has
        // seen 0.5 s and stands at 50.
        _app.Frame(0.1);
        Assert.Equal(50, _place.AnchoredPosition.X, 0.01f);
        Assert.Equal(1, called);
    }

    private static void Near(Vector2 expected, Vector2 actual, float tolerance) =>
        Assert.True(Vector2.Distance(expected, actual) <= tolerance, $"{actual} is not {expected}");

    private sealed class MovesAtStart : Component
    {
        protected override void Start() => Transform.MoveXTo(100, 1).Ease(Ease.Linear);
    }
}
