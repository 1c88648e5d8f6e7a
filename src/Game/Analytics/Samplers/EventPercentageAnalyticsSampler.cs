namespace Studio.Game;

/// <summary>Sends a random percentage of the events of all players.</summary>
public sealed class EventPercentageAnalyticsSampler : PercentageValueAnalyticsSampler
{
    private readonly Random _chance = new();

    protected override float GetSampleCompareValue() => 100 * _chance.NextSingle();
}
