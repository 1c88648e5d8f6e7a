using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A bar that shows how much of a number is reached, with a text such as "31/50".</summary>
public sealed class ProgressBar : Engine.ProgressBar
{
    /// <summary>The least that a bar with anything in it shows, in canvas units.</summary>
    public float MinProgressBarWidth;

    /// <inheritdoc cref="MinProgressBarWidth"/>
    public float MinProgressBarHeight;

    /// <summary>The bar fills from the bottom up.</summary>
    public bool FillVertically;

    private readonly Dictionary<string, string> _subs = [];
    private int _curSetValue;
    private int _curSetTotal;
    private LocalizationKey? _progressLocKey;
    private object? _goal;

    /// <param name="cur">What is reached.</param>
    /// <param name="total">All there is to reach.</param>
    /// <param name="progressLocKey">A text with {numerator} and {denominator}; without one both stand side by side.</param>
    public void Setup(int cur, int total, LocalizationKey? progressLocKey = null)
    {
        (_curSetValue, _curSetTotal, _progressLocKey) = (cur, total, progressLocKey);
        SetProgressBarFill(PartOf(cur));
        SetProgressText(cur, total);
    }

    /// <summary>Glides to what is reached, and tells it in the numbers of the player's country.</summary>
    /// <param name="goal">What the bar is about: where that is new, there is no way from the last one's value.</param>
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

    /// <summary>Shows a part from 0 to 1 at once.</summary>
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

    /// <summary>Takes over a value without showing it.</summary>
    public void SetValue(int value) => _curSetValue = value;

    /// <inheritdoc cref="SetValue"/>
    public void SetTotal(int total) => _curSetTotal = total;

    /// <summary>Fills the bar up to a value; the number changes on the way, at a whole second.</summary>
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

    /// <summary>The part to show: a bar that holds anything is never less than its minimum.</summary>
    private float WithMinimum(float percentage) =>
        percentage <= 0 || Transform.Width <= 0 || Transform.Height <= 0 ? percentage
        : FillVertically ? GetProgressBarHeight(percentage) / Transform.Height
        : GetProgressBarWidth(percentage) / Transform.Width;
}
