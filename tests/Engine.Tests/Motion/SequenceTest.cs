/*
 * Checks sequences, which place tweens, callbacks and pauses on one common timeline. Append adds a
 * step at the end, Join starts one together with the previous step, and Insert uses an absolute
 * time. The tests advance an engine by long frames, often across several steps at once, and
 * compare the object's position with the one worked out from the timeline. Dispose fails a test
 * whose engine logged an error.
 */
using System.Numerics;

namespace Studio.Engine.Tests.Motion;

public sealed class SequenceTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost(108, 192));
    private readonly RectTransform _place = new SceneObject("node").Transform;

    public void Dispose()
    {
        Assert.Empty(_app.Log.Errors);
        _app.Dispose();
    }

    [Fact]
    public void Sequence_steps_run_in_order_in_parallel_or_at_set_times()
    {
        var log = new List<string>();
        // The timeline is: move from 0 to 1 s, scale from 0 to 0.5 s, "early" at 0.25 s, "moved"
        // at 1 s, pause until 1.5 s, move back until 2.5 s, then "done".
        new Sequence()
            .Append(_place.MoveXTo(100, 1).Ease(Ease.Linear))
            .Join(_place.ScaleTo(2, 0.5f).Ease(Ease.Linear))
            .Append(() => log.Add("moved"))
            .Wait(0.5f)
            .Append(_place.MoveXTo(0, 1).Ease(Ease.Linear))
            .Insert(0.25, () => log.Add("early"))
            .OnComplete(() => log.Add("done"));
        _app.Frame(0.5);
        Assert.Equal((50, 2), (_place.AnchoredPosition.X, _place.LocalScale.X));
        Assert.Equal(["early"], log);
        _app.Frame(0.75);
        Assert.Equal(100, _place.AnchoredPosition.X);
        Assert.Equal(["early", "moved"], log);
        _app.Frame(0.75);
        Assert.Equal(50, _place.AnchoredPosition.X, 0.01f);
        _app.Frame(1);
        Assert.Equal(0, _place.AnchoredPosition.X);
        Assert.Equal(["early", "moved", "done"], log);
    }

    [Theory]
    [InlineData(LoopKind.Restart)]
    [InlineData(LoopKind.Yoyo)]
    public void A_looping_sequence_is_correct_even_when_frames_are_long(LoopKind kind)
    {
        // Moves right, further right, then up. The second loop starts at 1.5 s.
        int calls = 0;
        int rounds = 0;
        new Sequence()
            .Append(() => rounds++)
            .Append(_place.MoveXTo(100, 0.5f).Ease(Ease.Linear))
            .Append(_place.MoveXTo(300, 0.5f).Ease(Ease.Linear))
            .Append(() => calls++)
            .Append(_place.MoveYTo(100, 0.5f).Ease(Ease.Linear))
            .Loop(3, kind);
        // One loop lasts 1.5 s, so this is 0.25 s into the second. Restart is back at x = 50 with
        // y reset to 0; Yoyo runs backwards and is halfway down from y = 100.
        _app.Frame(1.75);
        Assert.Equal(kind == LoopKind.Yoyo ? new Vector2(300, 50) : new Vector2(50, 0), _place.AnchoredPosition);
        _app.Frame(0.5);
        // At 2.25 s the second loop is at its middle, where both directions meet: halfway from 100
        // to 300.
        Assert.Equal(new Vector2(200, 0), _place.AnchoredPosition);
        _app.Frame(3);
        Assert.Equal(new Vector2(300, 100), _place.AnchoredPosition);
        // This single frame crosses into the third loop and past the end at 4.5 s. Callbacks run
        // in forward loops only, so Yoyo counts the first and third, while Restart counts all
        // three.
        Assert.Equal(kind == LoopKind.Yoyo ? (2, 2) : (3, 3), (calls, rounds));
    }

    [Fact]
    public void Killing_the_tweens_of_an_object_ends_a_sequence_that_animates_nothing_else()
    {
        var other = new SceneObject("other").Transform;
        var alone = new Sequence().Append(_place.MoveXTo(100, 1)).Join(_place.TurnTo(90, 1));
        var shared = new Sequence().Append(_place.MoveYTo(100, 1).Ease(Ease.Linear)).Join(other.MoveYTo(100, 1).Ease(Ease.Linear));
        _app.Frame(0.5);
        _place.KillTweens();
        // Both tweens of this sequence belong to the object, so it ends at once, without a frame.
        Assert.True(alone.Ended.IsCompleted);
        _app.Frame(0.25);
        // The killed tween leaves Y at 50, while the other object's tween in the same sequence
        // goes on to 75.
        Assert.Equal((50, 75), (_place.AnchoredPosition.Y, other.AnchoredPosition.Y));
        Assert.True(shared.IsAlive);
    }

    [Fact]
    public void A_tween_inside_a_sequence_can_be_awaited_separately()
    {
        var first = _place.MoveXTo(100, 0.5f);
        var all = new Sequence().Append(first).Append(_place.MoveXTo(0, 0.5f));
        // 0.6 s is past the first step's end at 0.5 s but before the sequence's end at 1 s.
        _app.Frame(0.6);
        Assert.True(first.Ended.IsCompleted);
        Assert.False(all.Ended.IsCompleted);
    }
}
