namespace Studio.Engine;

/// <summary>The running tweens of an app. If several change the same property, the last one to start wins.</summary>
public sealed class Tweens
{
    private readonly EngineApp _app;
    private readonly List<Tween> _running = [];
    private double _time;
    private double _realTime;

    internal Tweens(EngineApp app)
    {
        _app = app;
        app.Ticked += Tick;
    }

    /// <summary>The number of running or delayed tweens, not counting those inside sequences.</summary>
    public int Count => _running.Count(tween => tween is { IsAlive: true, Outer: null });

    /// <summary>Stops every tween where it is.</summary>
    public void KillAll() => _running.ToList().ForEach(tween => tween.Kill());

    /// <summary>Stops the tweens of a transform, a component or, for an object, any of its parts.</summary>
    public void KillFor(object target)
    {
        for (int i = 0; i < _running.Count; i++)
        {
            if (_running[i] is { IsAlive: true, Outer: null } tween && tween.Concerns(target))
            {
                tween.KillFor(target);
            }
        }
    }

    /// <summary>Returns the tweens of the app that an object belongs to.</summary>
    internal static Tweens Of(SceneObject owner) => (owner.Scene?.App ?? EngineApp.Current).Tweens;

    internal Scene Scene => _app.Scene;

    internal Random Random => _app.Random;

    internal long Add(Tween tween)
    {
        _running.Add(tween);
        return _app.Clock.FrameCount;
    }

    /// <summary>Makes the other tweens of a property give way to one that starts.</summary>
    internal void TakeOver(Tween newer)
    {
        if (newer.Property is null)
        {
            return;
        }

        var root = newer.Root;
        for (int i = 0; i < _running.Count; i++)
        {
            var tween = _running[i];
            if ((ReferenceEquals(tween.Target, newer.Target) || tween is Sequence) && !ReferenceEquals(tween, root) && tween.Outer is null)
            {
                tween.GiveWay(newer);
            }
        }
    }

    internal void Guard(Tween tween, Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception e)
        {
            Report(tween, e);
        }
    }

    private void Tick()
    {
        double step = _app.Clock.Time - _time;
        double realStep = _app.Clock.WaitTime - _realTime;
        _time = _app.Clock.Time;
        _realTime = _app.Clock.WaitTime;
        long frame = _app.Clock.FrameCount;

        // Tweens created meanwhile are appended and start in the next frame.
        int count = _running.Count;
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            var tween = _running[i];
            if (tween is { IsAlive: true, Outer: null, IsPaused: false })
            {
                Advance(tween, tween.MadeInFrame == frame ? 0 : tween.UsesRealTime ? realStep : step);
            }

            if (tween is { IsAlive: true, Outer: null })
            {
                _running[kept++] = tween;
            }
        }

        _running.RemoveRange(kept, count - kept);
    }

    private void Advance(Tween tween, double seconds)
    {
        try
        {
            tween.Advance(seconds);
        }
        catch (Exception e)
        {
            Report(tween, e);
            tween.Kill();
        }
    }

    private void Report(Tween tween, Exception e) => _app.Log.Error($"A tween of {tween.Target ?? "no target"} failed", e);
}
