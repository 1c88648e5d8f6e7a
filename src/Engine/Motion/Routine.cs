/*
 * Runs a component's iterator piece by piece. Step advances it until it yields something to wait
 * for, which Await records; Tick checks that condition and calls Step again. Iterators yielded by
 * the steps go on a stack and run to their end before the outer one continues. Stop only clears
 * IsRunning, which ends the loop in Step.
 */
using System.Collections;

namespace Studio.Engine;

/// <summary>A coroutine of a component. It ends when its object is destroyed or deactivated.</summary>
public sealed class Routine
{
    private readonly Component _owner;
    private readonly EngineApp _app;
    private readonly Stack<IEnumerator> _steps = new();
    private object? _waitsFor;
    /// <summary>
    /// Holds only the latest routine that waits for this one; others notice the end in their own
    /// Tick.
    /// </summary>
    private Routine? _waiting;
    private double _due;
    private long _frame;

    internal Routine(Component owner, IEnumerator steps)
    {
        _owner = owner;
        _app = owner.App;
        _steps.Push(steps);
    }

    public bool IsRunning { get; private set; } = true;

    internal Component Owner => _owner;

    public void Stop() => IsRunning = false;

    /// <summary>Continues if what it waits for is over.</summary>
    internal void Tick()
    {
        // Anything else, null included, waits for the next frame. EndOfFrame is never due here,
        // because its continuation calls Step. The small tolerance keeps rounding of the time from
        // costing another frame.
        bool isDue = _waitsFor switch
        {
            Wait wait => wait != Wait.EndOfFrame && _app.Clock.Time >= _due - 1e-6,
            Routine other => !other.IsRunning,
            Tween tween => tween.Ended.IsCompleted,
            Task task => task.IsCompleted,
            _ => _app.Clock.FrameCount > _frame,
        };
        if (isDue)
        {
            Step();
        }
    }

    /// <summary>Runs until the next yield that takes time.</summary>
    internal void Step()
    {
        while (IsRunning)
        {
            try
            {
                if (!_steps.Peek().MoveNext())
                {
                    _steps.Pop();
                    if (_steps.Count == 0)
                    {
                        End();
                    }

                    continue;
                }
            }
            catch (Exception e)
            {
                // An error ends the whole routine, with its outer iterators.
                _app.Log.Error($"A routine of {_owner.Path} failed", e);
                Stop();
                return;
            }

            if (_steps.Peek().Current is IEnumerator inner)
            {
                _steps.Push(inner);
                continue;
            }

            Await(_steps.Peek().Current);
            return;
        }
    }

    private void End()
    {
        IsRunning = false;
        // Lets the waiting routine continue at once instead of at its next Tick, provided it still
        // waits for this one.
        if (_waiting is { IsRunning: true } && ReferenceEquals(_waiting._waitsFor, this))
        {
            _waiting.Step();
        }
    }

    private void Await(object? what)
    {
        _waitsFor = what;
        _frame = _app.Clock.FrameCount;
        if (what == Wait.EndOfFrame)
        {
            // If the routine was stopped in the meantime, Step does nothing.
            _app.Waits.EndOfFrame().ContinueWith(_ => Step(), TaskContinuationOptions.ExecuteSynchronously | TaskContinuationOptions.OnlyOnRanToCompletion);
        }
        else if (what is Routine other)
        {
            other._waiting = this;
        }
        else if (what is Wait wait)
        {
            _due = _app.Clock.Time + wait.Time;
        }
    }
}
