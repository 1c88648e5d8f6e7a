namespace Studio.Game;

/// <summary>Decides which events are sent to a provider, to limit their number.</summary>
public interface IAnalyticsSampler
{
    void Init(AnalyticsManager manager) { }

    void SetUserId(long id) { }

    /// <param name="rate">The percentage of players, or events, for which this event is sent.</param>
    bool ShouldFireCount(string action, out float rate);

    void LoadInstrumentConfiguration(Dictionary<string, object?> settings) { }

    /// <summary>Returns the rate of events without a rate of their own, in percent.</summary>
    float GetGlobalSampleRate();

    /// <summary>Returns true if the player is not included in the global sample rate.</summary>
    bool IsGloballySampled();
}
