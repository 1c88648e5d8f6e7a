/*
 * Checks routines, which are iterators that a component runs step by step across frames: what they
 * can wait for, when in a frame they resume, and what ends them. Note appends a text and the
 * current frame number to a shared log, so comparing the log checks both the order of steps and
 * the frame in which each ran. The routines are started on a component of the test's object, since
 * deactivating or destroying either one affects them.
 */
using System.Collections;

namespace Studio.Engine.Tests.Motion;

public sealed class RoutineTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost(108, 192));
    private readonly List<string> _log = [];
    private readonly SceneObject _node;
    private readonly Component _owner;

    public RoutineTest()
    {
        _node = new SceneObject("node");
        _owner = _node.AddComponent<CanvasGroup>();
    }

    public void Dispose()
    {
        Assert.Empty(_app.Log.Errors);
        _app.Dispose();
    }

    [Fact]
    public void A_routine_can_wait_for_frames_scaled_time_other_routines_tweens_and_tasks()
    {
        // At double speed, a frame of 0.5 s advances scaled time by 1 s, so Wait.Seconds(2) takes
        // two frames.
        _app.Clock.Scale = 2;
        var gate = new TaskCompletionSource();
        IEnumerator Inner()
        {
            Note("inner");
            yield return null;
        }

        IEnumerator Steps()
        {
            Note("start");
            yield return null;
            Note("frame");
            yield return Wait.Seconds(2);
            Note("seconds");
            yield return Inner();
            yield return _owner.StartRoutine(Inner());
            Note("routines");
            yield return _node.Transform.MoveXTo(5, 2);
            Note("tween");
            yield return gate.Task;
            Note("task");
        }

        var routine = _owner.StartRoutine(Steps());
        for (int i = 0; i < 6; i++)
        {
            _app.Frame(0.5);
        }

        // StartRoutine runs to the first yield at once, hence frame 0. The wait spans frames 1 to
        // 3. A nested iterator starts in the frame that yields it, and its own null yield costs
        // one frame, so the two inner runs begin in frames 3 and 4 and end by frame 5.
        Assert.Equal(["start 0", "frame 1", "seconds 3", "inner 3", "inner 4", "routines 5"], _log);
        // 1.1 s of real time is 2.2 s of scaled time, enough to finish the 2 s tween. The routine
        // then stays blocked on the gate.
        _app.RunFor(1.1);
        Assert.StartsWith("tween", _log[^1]);
        Assert.True(routine.IsRunning);
        gate.SetResult();
        _app.Frame();
        Assert.StartsWith("task", _log[^1]);
        Assert.False(routine.IsRunning);
    }

    [Fact]
    public void A_routine_can_resume_at_the_end_of_the_frame()
    {
        IEnumerator Steps()
        {
            yield return Wait.EndOfFrame;
            Note("drawn");
            yield return null;
            Note("next");
        }

        _node.AddComponent<LateNote>().Log = _log;
        _owner.StartRoutine(Steps());
        _app.Frame();
        _app.Frame();
        // In frame 1 the routine resumes after LateUpdate because it waits for the end of the
        // frame. In frame 2, after a plain null yield, it resumes before LateUpdate.
        Assert.Equal(["late", "drawn 1", "next 2", "late"], _log);
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("stop all")]
    [InlineData("blink")]
    [InlineData("destroy")]
    [InlineData("destroy component")]
    public void A_routine_ends_when_stopped_or_when_its_object_is_deactivated_or_destroyed(string how)
    {
        IEnumerator Steps()
        {
            while (true)
            {
                yield return null;
                Note("step");
            }
        }

        var routine = _owner.StartRoutine(Steps());
        _app.Frame();
        Action end = how switch
        {
            "stop" => routine.Stop,
            "stop all" => _owner.StopRoutines,
            "destroy" => _node.Destroy,
            "destroy component" => () => _node.Destroy(_owner),
            _ => Blink,
        };
        end();
        _app.Frame();
        _app.Frame();
        // One step ran before the end; the two later frames must add none.
        Assert.Equal(["step 1"], _log);
        Assert.False(routine.IsRunning);
    }

    [Fact]
    public void A_failing_routine_is_logged_and_ends()
    {
        // The failure is expected, so it is kept off the console.
        _app.Log.ToConsole = false;
        IEnumerator Steps()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }

        var routine = _owner.StartRoutine(Steps());
        _app.Frame();
        Assert.False(routine.IsRunning);
        Assert.Contains("node", Assert.Single(_app.Log.Errors));
        // Dispose requires an empty error list, so the expected entry is removed after it was
        // checked.
        _app.Log.Errors.Clear();
    }

    /// <summary>
    /// Switches off and on between two frames. A check made once per frame would miss this, so
    /// deactivation itself has to end the routine.
    /// </summary>
    private void Blink()
    {
        _node.SetActive(false);
        _node.SetActive(true);
    }

    private void Note(string text) => _log.Add($"{text} {_app.Clock.FrameCount}");

    private sealed class LateNote : Component
    {
        public List<string> Log = [];

        protected override void LateUpdate() => Log.Add("late");
    }
}
