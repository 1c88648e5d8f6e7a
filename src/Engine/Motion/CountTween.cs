namespace Studio.Engine;

/// <summary>Animates the number of a label. A newer count continues from the number shown, so that it never jumps.</summary>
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

    /// <summary>The digits keep their fixed widths afterwards, or the number would twitch at the end.</summary>
    private protected override void Begin() => label.EvenDigits = true;

    private protected override void Show(int round, float part)
    {
        float eased = Eased(round, part);
        _shown = eased == 1 ? end : Mix.Of(_start, end, eased);
        label.Text = format(_shown);
    }
}
