namespace Studio.Engine;

/// <summary>Options for all tweens, to be chained: <c>MoveTo(…).Ease(…).Delay(…)</c>.</summary>
public static class TweenOptions
{
    public static T Ease<T>(this T tween, Ease ease) where T : Tween
    {
        tween.EaseKind = ease;
        return tween;
    }

    public static T Ease<T>(this T tween, Curve curve) where T : Tween
    {
        tween.EaseCurve = curve;
        return tween;
    }

    /// <summary>Waits before the first loop.</summary>
    public static T Delay<T>(this T tween, float seconds) where T : Tween
    {
        tween.DelaySeconds = seconds;
        return tween;
    }

    /// <summary>Plays this many loops, or repeats until killed.</summary>
    public static T Loop<T>(this T tween, int rounds = Tween.Endless, LoopKind kind = LoopKind.Restart) where T : Tween
    {
        tween.Loops = rounds;
        tween.LoopKind = kind;
        return tween;
    }

    public static T Loop<T>(this T tween, LoopKind kind) where T : Tween => tween.Loop(Tween.Endless, kind);

    /// <summary>Binds the tween to an object: it ends silently when the object is destroyed, and can be killed by this target.</summary>
    public static T On<T>(this T tween, object target) where T : Tween
    {
        tween.Target = target;
        return tween;
    }

    /// <summary>Calls back when the animation starts, after its delay.</summary>
    public static T OnStart<T>(this T tween, Action callback) where T : Tween
    {
        tween.Started += callback;
        return tween;
    }

    /// <summary>Calls back after each step.</summary>
    public static T OnUpdate<T>(this T tween, Action callback) where T : Tween
    {
        tween.Updated += callback;
        return tween;
    }

    /// <summary>Calls back at the end, unless the tween is killed.</summary>
    public static T OnComplete<T>(this T tween, Action callback) where T : Tween
    {
        tween.Completed += callback;
        return tween;
    }
}
