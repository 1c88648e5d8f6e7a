namespace Studio.Engine;

/// <summary>
/// An animation over time. It starts by itself in the frame in which it was created; <c>await tween.Ended</c> continues when it is over.
/// </summary>
public abstract partial class Tween
{
    /// <summary>Repeats until it is killed.</summary>
    public const int Endless = -1;

    private const double Tolerance = 1e-6;
    private readonly Tweens _runner;
    private TaskCompletionSource? _ended;
    private double _time = -1;
    private bool _hasBegun;
    private bool _isOutdone;

    private protected Tween(Tweens runner, object? target, float seconds)
    {
        _runner = runner;
        Target = target;
        Seconds = MathF.Max(0, seconds);
        MadeInFrame = runner.Add(this);
    }

    /// <summary>What the tween changes. Tweens can be killed by their target.</summary>
    public object? Target { get; internal set; }

    /// <summary>False once the tween has completed or was killed.</summary>
    public bool IsAlive { get; private set; } = true;

    public bool IsPaused { get; private set; }

    // This is a property because the compiler would warn about every unawaited tween if tweens themselves were awaitable.

    /// <summary>Completes when the tween ends or is killed. Cancelled when the whole scene ends.</summary>
    public Task Ended
    {
        get
        {
            bool isOver = !IsAlive || (Outer is not null && IsAtEnd);
            return isOver && _ended is null ? Task.CompletedTask : (_ended ??= new TaskCompletionSource()).Task;
        }
    }

    internal float Seconds { get; private protected set; }

    internal float DelaySeconds { get; set; }

    internal int Loops { get; set; } = 1;

    internal LoopKind LoopKind { get; set; }

    internal Ease EaseKind { get; set; } = Easing.Default;

    internal Curve? EaseCurve { get; set; }

    internal Action? Started { get; set; }

    internal Action? Updated { get; set; }

    internal Action? Completed { get; set; }

    /// <summary>Uses unscaled time.</summary>
    internal bool UsesRealTime { get; init; }

    internal long MadeInFrame { get; }

    /// <summary>The sequence that contains this tween, if any.</summary>
    internal Sequence? Outer { get; set; }

    /// <summary>The total length, including delay and loops.</summary>
    internal double Length => Loops < 0 ? double.PositiveInfinity : DelaySeconds + (double)Seconds * Loops;

    internal bool IsAtEnd => _time >= Length - Tolerance;

    internal bool IsUntouched => _time < 0;

    internal Tween Root => Outer?.Root ?? this;

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Stops the tween where it is, without calling the completion callback.</summary>
    public void Kill()
    {
        if (IsAlive)
        {
            Drop();
            Outer?.OnChildKilled();
        }
    }

    /// <summary>Jumps to the end, calls the completion callback and removes the tween. An endless tween ends its current loop.</summary>
    public void Complete()
    {
        if (!IsAlive)
        {
            return;
        }

        if (Loops < 0)
        {
            Loops = _time < DelaySeconds || Seconds <= 0 ? 1 : (int)((_time - DelaySeconds) / Seconds) + 1;
        }

        Finish();
    }

    /// <summary>Advances a tween that isn't part of a sequence by one frame.</summary>
    internal void Advance(double seconds)
    {
        if (IsTargetGone)
        {
            Kill();
            return;
        }

        double time = Math.Max(_time, 0) + seconds;
        if (time >= Length - Tolerance)
        {
            Finish();
        }
        else
        {
            Seek(time);
        }
    }

    /// <summary>Moves the tween to a time of its own, forwards or backwards.</summary>
    internal void Seek(double time)
    {
        if (IsTargetGone)
        {
            Kill();
        }

        if (!IsAlive)
        {
            return;
        }

        bool wasAtEnd = IsAtEnd;
        _time = Math.Min(time, Length);
        double played = _time - DelaySeconds;
        if (played < 0 && !_hasBegun)
        {
            return;
        }

        if (!_hasBegun)
        {
            _hasBegun = true;
            _runner.TakeOver(this);
            Begin();
            Call(Started);
            if (!IsAlive)
            {
                return;
            }
        }

        int round = 0;
        float part = 1;
        if (Seconds > 0)
        {
            played = Math.Max(played, 0);
            round = (int)Math.Min(played / Seconds + Tolerance, Loops < 0 ? int.MaxValue : Loops - 1);
            part = (float)Math.Clamp(played / Seconds - round, 0, 1);
        }

        if (!_isOutdone)
        {
            Show(round, part);
        }

        Call(Updated);
        if (Outer is not null && IsAtEnd && !wasAtEnd)
        {
            Call(Completed);
            _ended?.TrySetResult();
        }
    }

    /// <summary>Resets a tween of a sequence to before its start.</summary>
    internal void Rewind()
    {
        if (_hasBegun && this is not CallTween)
        {
            Seek(0);
        }

        _time = -1;
    }

    /// <summary>True if the tween's target no longer exists.</summary>
    internal virtual bool IsTargetGone => OwnerOf(Target) is { IsDestroyed: true };

    /// <summary>Returns whether the tween changes this target: the target itself or, for an object, any part of it.</summary>
    internal virtual bool Concerns(object target) => ReferenceEquals(Target, target) || (target is SceneObject && ReferenceEquals(OwnerOf(Target), target));

    /// <summary>Kills the tweens of a target. The rest of a sequence continues.</summary>
    internal virtual void KillFor(object target) => Kill();

    /// <summary>Leaves a property to a tween that has just started on it. This one keeps running without effect.</summary>
    internal virtual void GiveWay(Tween newer)
    {
        // An endless tween has no end value to leave behind. It shows again when the other one is over.
        if (IsShowing && ReferenceEquals(Target, newer.Target) && ReferenceEquals(Property, newer.Property) && Root.Loops >= 0)
        {
            _isOutdone = true;
            OnOutdone();
        }
    }

    /// <summary>Ends the tween without a callback. Only code that awaits it is notified.</summary>
    internal virtual void Drop()
    {
        IsAlive = false;
        _ended?.End(_runner.Scene);
    }

    /// <summary>The property of the target that this tween changes, if other tweens could change the same one.</summary>
    internal virtual object? Property => null;

    /// <summary>True from the first step until the end, or until a newer tween has taken over.</summary>
    private protected bool IsShowing => _hasBegun && !_isOutdone && IsAlive;

    private protected virtual void OnOutdone() { }

    /// <summary>Stores the start value.</summary>
    private protected abstract void Begin();

    /// <summary>Shows the state after a number of whole loops and a share of one.</summary>
    private protected abstract void Show(int round, float part);

    /// <summary>Returns the eased progress, including loops.</summary>
    private protected float Eased(int round, float part)
    {
        if (LoopKind == LoopKind.Yoyo && round % 2 == 1)
        {
            part = 1 - part;
        }

        float eased = EaseCurve?.At(part) ?? Easing.At(EaseKind, part);
        return LoopKind == LoopKind.Incremental ? eased + round : eased;
    }

    private static EngineObject? OwnerOf(object? target) => target switch
    {
        RectTransform transform => transform.SceneObject,
        Component component => component.OwnerOrNull is { } owner && !component.IsDestroyed ? owner : component,
        _ => target as EngineObject,
    };

    private void Finish()
    {
        Seek(Length);
        if (!IsAlive)
        {
            return;
        }

        IsAlive = false;
        if (Outer is null)
        {
            Call(Completed);
        }

        Drop();
    }

    private void Call(Action? callback)
    {
        if (callback is not null)
        {
            _runner.Guard(this, callback);
        }
    }
}
