namespace Studio.Game;

/// <summary>Hands every counted event to the analytics providers. None is connected yet.</summary>
public sealed partial class AnalyticsManager
{
    public event Action<StatsAction, Dictionary<StatsProp, object?>>? Counted;

    public void Count(StatsAction counter, Dictionary<StatsProp, object?>? properties) => Counted?.Invoke(counter, properties ?? []);
}
