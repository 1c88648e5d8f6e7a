namespace Studio.Engine;

/// <summary>Interpolates one value of a target from its current value to an end value.</summary>
internal sealed class ValueTween<TTarget, TValue>(
    Tweens runner,
    TTarget target,
    Func<TTarget, TValue> read,
    Action<TTarget, TValue> write,
    TValue end,
    Func<TValue, TValue, float, TValue> mix,
    float seconds) : Tween(runner, target, seconds)
    where TTarget : class
{
    private TValue _start = default!;

    internal override object Property => write;

    private protected override void Begin() => _start = read(target);

    private protected override void Show(int round, float part)
    {
        float eased = Eased(round, part);
        write(target, eased == 1 ? end : mix(_start, end, eased));
    }
}
