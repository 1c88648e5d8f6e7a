namespace Studio.Game;

/// <summary>Listens to some of the events, whoever they come from.</summary>
public sealed class EventPercentageAnalyticsSampler : PercentageValueAnalyticsSampler
{
    private readonly Random _chance = new();

    protected override float GetSampleCompareValue() => 100 * _chance.NextSingle();
}
