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

    /// <summary>Tells that the player plays on another day.</summary>
    public void LogDAU()
    {
    }

    /// <summary>Tells how much the player has of each resource.</summary>
    public void LogInventory()
    {
    }

    /// <summary>Tells in which experiments the player takes part, and in which variant of each.</summary>
    public void LogPellomarExperiments(IReadOnlyDictionary<string, int> assignments)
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
