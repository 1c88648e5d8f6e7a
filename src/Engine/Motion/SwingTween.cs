using System.Numerics;

namespace Studio.Engine;

/// <summary>Swings a position or scale around its value with decreasing strength, and leaves it unchanged.</summary>
internal sealed class SwingTween(
    Tweens runner,
    RectTransform target,
    Func<RectTransform, Vector3> read,
    Action<RectTransform, Vector3> write,
    Vector3[] stops,
    float seconds) : Tween(runner, target, seconds)
{
    private Vector3 _start;

    internal override object Property => write;

    private protected override void Begin() => _start = read(target);

    private protected override void Show(int round, float part) => write(target, _start + Between(part));

    /// <summary>A newer swing starts from the original value, so that two in a row don't add up.</summary>
    private protected override void OnOutdone() => write(target, _start);

    private Vector3 Between(float part)
    {
        float place = part * (stops.Length - 1);
        int index = Math.Min((int)place, stops.Length - 2);
        // It starts at full speed and slows down at every turning point.
        var ease = index == 0 ? Ease.OutSine : Ease.InOutSine;
        return Vector3.Lerp(stops[index], stops[index + 1], Easing.At(ease, place - index));
    }
}
