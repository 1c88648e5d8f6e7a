namespace Studio.Engine;

/// <summary>Rolls the number of a label. A newer count goes on from where the last one is, so that the number never jumps.</summary>
internal sealed class CountTween(Tweens runner, Label label, long start, long end, float seconds, Func<long, string> format) : Tween(runner, label, seconds)
{
    private long _start = start;
    private long _shown = start;

    internal override object Property => typeof(CountTween);

    internal override void GiveWay(Tween newer)
    {
        if (IsShowing && newer is CountTween next && ReferenceEquals(Target, newer.Target))
        {
            next._start = _shown;
        }

        base.GiveWay(newer);
    }

    /// <summary>The digits keep their even places afterwards, or the number would twitch at its end.</summary>
    private protected override void Begin() => label.EvenDigits = true;

    private protected override void Show(int round, float part)
    {
        float eased = Eased(round, part);
        _shown = eased == 1 ? end : Mix.Of(_start, end, eased);
        label.Text = format(_shown);
    }
}
