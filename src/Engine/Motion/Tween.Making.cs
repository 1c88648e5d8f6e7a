/*
 * Creates tweens that hand interpolated values to a setter, or run an action after a delay. They
 * are built on the runner of the current app, and the base constructor adds them to it, so the
 * caller needs no further call to start them.
 */
using System.Numerics;
using SkiaSharp;

namespace Studio.Engine;

public abstract partial class Tween
{
    /// <summary>Interpolates a number and passes each step to a setter.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> set) => Make(from, to, seconds, set, Mix.Of);

    /// <summary>
    /// T is int here, so the setter gets whole numbers at each step.
    /// </summary>
    public static Tween Value(int from, int to, float seconds, Action<int> set) => Make(from, to, seconds, set, Mix.Of);

    public static Tween Value(long from, long to, float seconds, Action<long> set) => Make(from, to, seconds, set, Mix.Of);

    public static Tween Value(Vector2 from, Vector2 to, float seconds, Action<Vector2> set) => Make(from, to, seconds, set, Mix.Of);

    public static Tween Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> set) => Make(from, to, seconds, set, Mix.Of);

    public static Tween Value(Quaternion from, Quaternion to, float seconds, Action<Quaternion> set) => Make(from, to, seconds, set, Mix.Of);

    public static Tween Value(SKColor from, SKColor to, float seconds, Action<SKColor> set) => Make(from, to, seconds, set, Mix.Of);

    /// <summary>Calls something after this much real time, unless killed before.</summary>
    public static Tween Call(float seconds, Action action) => new CallTween(EngineApp.Current.Tweens, action) { UsesRealTime = true }.Delay(seconds);

    /// <summary>
    /// T selects the overload of Mix.Of that callers pass, so a new value type needs a matching
    /// one.
    /// </summary>
    private static FreeTween<T> Make<T>(T from, T to, float seconds, Action<T> set, Func<T, T, float, T> mix) => new(EngineApp.Current.Tweens, from, to, seconds, set, mix);
}
