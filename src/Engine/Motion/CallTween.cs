namespace Studio.Engine;

/// <summary>A callback on a time line.</summary>
internal sealed class CallTween(Tweens runner, Action action) : Tween(runner, null, 0)
{
    private protected override void Begin() { }

    private protected override void Show(int round, float part) => action();
}
