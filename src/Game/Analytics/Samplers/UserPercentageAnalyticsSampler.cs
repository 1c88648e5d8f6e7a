using System.Globalization;

namespace Studio.Game;

/// <summary>Listens to some of the players, always the same ones: whoever is heard at a low rate is heard at a higher one, too.</summary>
public sealed class UserPercentageAnalyticsSampler : PercentageValueAnalyticsSampler
{
    private float? _value;

    protected override bool IsSampleRateSet => _value is not null;

    /// <summary>The last two digits of the id count most, then the others from their end: 123456789 is 89.7654321.</summary>
    public override void SetUserId(long id)
    {
        string digits = Math.Abs(id).ToString("D3", CultureInfo.InvariantCulture);
        string rest = new([.. digits[..^2].Reverse()]);
        _value = Math.Abs(id) % 100 + float.Parse("0." + rest, CultureInfo.InvariantCulture);
    }

    protected override float GetSampleCompareValue() => _value ?? 0;
}
