namespace Studio.Game;

/// <summary>Hands every counted event to the analytics providers. None is connected yet.</summary>
public sealed partial class AnalyticsManager
{
    public event Action<StatsAction, Dictionary<StatsProp, object?>>? Counted;

    public void Count(StatsAction counter, Dictionary<StatsProp, object?>? properties) => Counted?.Invoke(counter, properties ?? []);

    public void Init()
    {
    }

    /// <summary>Chooses which events are sent.</summary>
    public void LoadInstrumentationConfiguration(Dictionary<string, object?> settings)
    {
    }

    public void SetUserId(long id)
    {
    }

    public void SetTokens(string? userSessionToken, string? gameSessionToken)
    {
    }

    public void LogInstall()
    {
    }

    public void Update()
    {
    }

    public void OnPause()
    {
    }

    public void OnResume()
    {
    }
}
