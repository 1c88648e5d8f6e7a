namespace Studio.Game;

/// <summary>Decides which events a provider gets, so that a busy game doesn't drown it.</summary>
public interface IAnalyticsSampler
{
    void Init(AnalyticsManager manager) { }

    void SetUserId(long id) { }

    /// <param name="rate">By how many per cent of the players, or events, it would be heard.</param>
    bool ShouldFireCount(string action, out float rate);

    void LoadInstrumentConfiguration(Dictionary<string, object?> settings) { }

    /// <summary>The rate of events that have none of their own, in per cent.</summary>
    float GetGlobalSampleRate();

    /// <summary>The player is outside of that rate.</summary>
    bool IsGloballySampled();
}
