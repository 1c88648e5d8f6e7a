using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A bar that shows progress towards a total, with a text such as "31/50".</summary>
public sealed class ProgressBar : Engine.ProgressBar
{
    /// <summary>Minimum width of the filled part if the progress isn't 0, in canvas units.</summary>
    public float MinProgressBarWidth;

    /// Minimum height of the filled part if the progress isn't 0, in canvas units.
    public float MinProgressBarHeight;

    /// <summary>Whether the bar fills from bottom to top.</summary>
    public bool FillVertically;

    private readonly Dictionary<string, string> _subs = [];
    private int _curSetValue;
    private int _curSetTotal;
    private LocalizationKey? _progressLocKey;
    private object? _goal;

    /// <param name="cur">The current progress.</param>
    /// <param name="total">The value of a full bar.</param>
    /// <param name="progressLocKey">A text with {numerator} and {denominator}. Without one, the bar shows both numbers.</param>
    public void Setup(int cur, int total, LocalizationKey? progressLocKey = null)
    {
        (_curSetValue, _curSetTotal, _progressLocKey) = (cur, total, progressLocKey);
        SetProgressBarFill(PartOf(cur));
        SetProgressText(cur, total);
    }

    /// <summary>Animates the bar to a value. The numbers are formatted for the player's language.</summary>
    /// <param name="goal">Identifies what the bar measures. If this has changed since the last call, the animation starts from 0.</param>
    public void GlideTo(int cur, int total, object? goal = null)
    {
        if (!Equals(goal, _goal))
        {
            _goal = goal;
            JumpTo(0);
        }

        Value = (float)cur / total;
        Label.SafeSetText($"{StringUtils.FormatNumber(cur)} / {StringUtils.FormatNumber(total)}");
    }

    /// <summary>Sets the filled part, from 0 to 1, without an animation.</summary>
    public void SetProgressBarFill(float percentage) => JumpTo(WithMinimum(percentage));

    public void SetProgressText(int cur, int total)
    {
        if (_progressLocKey is { } key)
        {
            _subs["numerator"] = StringUtils.FormatNumber(cur);
            _subs["denominator"] = StringUtils.FormatNumber(total);
            Label.SafeSetText(Loc.alize(key.Sheet, key.Key, _subs));
        }
        else
        {
            Label.SafeSetText(string.Create(CultureInfo.InvariantCulture, $"{cur}/{total}"));
        }
    }

    public float GetProgressBarWidth(float percentage) => MathF.Max(MinProgressBarWidth, Math.Clamp(percentage, 0, 1) * Transform.Width);

    public float GetProgressBarHeight(float percentage) => MathF.Max(MinProgressBarHeight, Math.Clamp(percentage, 0, 1) * Transform.Height);

    /// <summary>Sets the value without updating the bar.</summary>
    public void SetValue(int value) => _curSetValue = value;

    /// Sets the total without updating the bar.
    public void SetTotal(int total) => _curSetTotal = total;

    /// <summary>Animates the bar to a value. The text changes about halfway through, at a whole second.</summary>
    public async Task AnimateProgressBar(int toValue, float duration, float delay)
    {
        var waits = App.Waits;
        var tween = Bar.FillTo(WithMinimum(PartOf(toValue)), duration).Ease(Ease.OutQuad).Delay(delay);
        await waits.Seconds(MathF.Floor(duration * 0.5f));
        if (this.Exists())
        {
            SetProgressText(toValue, _curSetTotal);
            await tween.Ended;
        }

        if (this.Exists())
        {
            Setup(toValue, _curSetTotal, _progressLocKey);
        }
    }

    protected override void Awake()
    {
        Bar.FillsUp = FillVertically;
        base.Awake();
    }

    private float PartOf(int value) => _curSetTotal == 0 ? 0 : value / (float)_curSetTotal;

    /// <summary>Returns the filled part to show, which is at least the minimum size if there is any progress.</summary>
    private float WithMinimum(float percentage) =>
        percentage <= 0 || Transform.Width <= 0 || Transform.Height <= 0 ? percentage
        : FillVertically ? GetProgressBarHeight(percentage) / Transform.Height
        : GetProgressBarWidth(percentage) / Transform.Width;
}
