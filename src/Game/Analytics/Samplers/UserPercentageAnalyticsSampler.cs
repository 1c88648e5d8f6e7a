using System.Globalization;

namespace Studio.Game;

/// <summary>Sends the events of a fixed percentage of players. Players who are included at a low rate are also included at higher ones.</summary>
public sealed class UserPercentageAnalyticsSampler : PercentageValueAnalyticsSampler
{
    private float? _value;

    protected override bool IsSampleRateSet => _value is not null;

    /// <summary>
    /// Computes the player's value from the id: the last two digits, followed by the others in reverse as decimals. For example, 123456789 becomes
    /// 89.7654321.
    /// </summary>
    public override void SetUserId(long id)
    {
        string digits = Math.Abs(id).ToString("D3", CultureInfo.InvariantCulture);
        string rest = new([.. digits[..^2].Reverse()]);
        _value = Math.Abs(id) % 100 + float.Parse("0." + rest, CultureInfo.InvariantCulture);
    }

    protected override float GetSampleCompareValue() => _value ?? 0;
}
