/*
 * Animates the alpha, colour, fill and counted number of scene components. Each property method
 * passes a getter, a setter, the end value and the Mix.Of overload for its type to Make, which
 * builds a ValueTween. CountTo builds a CountTween instead. The runner comes from Tweens.Of for
 * the component's object, and KillTweens asks that same runner to kill by component.
 */
using System.Globalization;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>Animates fading, colours and fill amounts.</summary>
public static class LookTweens
{
    public static Tween FadeTo(this CanvasGroup self, float alpha, float seconds) =>
        Make(self, static g => g.Alpha, static (g, v) => g.Alpha = v, alpha, Mix.Of, seconds);

    public static Tween FadeTo(this Graphic self, float alpha, float seconds) =>
        Make(self, static g => g.Alpha, static (g, v) => g.Alpha = v, alpha, Mix.Of, seconds);

    public static Tween ColorTo(this Graphic self, SKColor color, float seconds) =>
        Make(self, static g => g.Color, static (g, v) => g.Color = v, color, Mix.Of, seconds);

    public static Tween FillTo(this Picture self, float fill, float seconds) =>
        Make(self, static p => p.Fill, static (p, v) => p.Fill = v, fill, Mix.Of, seconds);

    public static Tween FillTo(this Panel self, float fill, float seconds) =>
        Make(self, static p => p.Fill, static (p, v) => p.Fill = v, fill, Mix.Of, seconds);

    /// <summary>Counts a number up or down. If it is still counting, it continues from there.</summary>
    public static Tween CountTo(this Label self, long from, long to, float seconds, Func<long, string>? format = null)
    {
        // The invariant culture fixes the separators whatever the system's language: 1234567
        // becomes 1,234,567.
        format ??= static number => number.ToString("N0", CultureInfo.InvariantCulture);
        return new CountTween(Tweens.Of(self.SceneObject), self, from, to, seconds, format);
    }

    /// <summary>Stops all tweens of this component where they are.</summary>
    public static void KillTweens(this Component self) => Tweens.Of(self.SceneObject).KillFor(self);

    /// <summary>
    /// The lambdas passed in are static and capture nothing, so the component has to reach them as
    /// an argument.
    /// </summary>
    private static Tween Make<TTarget, T>(TTarget self, Func<TTarget, T> read, Action<TTarget, T> write, T end, Func<T, T, float, T> mix, float seconds) where TTarget : Component =>
        new ValueTween<TTarget, T>(Tweens.Of(self.SceneObject), self, read, write, end, mix, seconds);
}
