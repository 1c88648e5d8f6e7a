namespace Studio.Engine;

/// <summary>Passes interpolated values to a setter. It has no target.</summary>
internal sealed class FreeTween<T>(Tweens runner, T start, T end, float seconds, Action<T> set, Func<T, T, float, T> mix) : Tween(runner, null, seconds)
{
    private protected override void Begin() { }

    private protected override void Show(int round, float part)
    {
        float eased = Eased(round, part);
        set(eased == 1 ? end : mix(start, end, eased));
    }
}
