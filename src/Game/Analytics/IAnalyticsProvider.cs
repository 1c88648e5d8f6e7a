using System.Globalization;

namespace Studio.Game;

/// <summary>A service that receives analytics. Each provider implements only the methods that it needs.</summary>
public interface IAnalyticsProvider
{
    /// <summary>The name of the provider's section in the settings.</summary>
    string Name => "";

    void Init(AnalyticsManager manager) { }

    void Count(string action, IReadOnlyDictionary<StatsProp, object?> properties) { }

    void SetUserId(long id) => SetPlayerProperty(nameof(StatsUserProp.customUserId), id.ToString(CultureInfo.InvariantCulture));

    void SetAttribution(AdAttribution attribution, string adid)
    {
        SetPlayerProperty(nameof(StatsUserProp.ad_campaign), attribution.Campaign);
        SetPlayerProperty(nameof(StatsUserProp.ad_creative), attribution.Creative);
        SetPlayerProperty(nameof(StatsUserProp.ad_network), attribution.Network);
    }

    void LogRevenue(string productId, double amount, int quantity) { }

    void LogSubscriptionBegin(string productId, int msrpPennies, int durationDays, int freeDays) { }

    /// <summary>Passes the provider's section of the settings to its sampler.</summary>
    void LoadInstrumentationConfiguration(Dictionary<string, object?> settings, IAnalyticsSampler sampler)
    {
        if (settings.SafeGetDict(Name) is { } own)
        {
            sampler.LoadInstrumentConfiguration(own);
        }
    }

    /// <param name="source">One of <see cref="ProviderConstants"/>.</param>
    void LogAdImpression(string source, AdInfo info, string country) { }

    void SetTokens(string? userAccountToken, string? gameAccountToken) { }

    void LogRewardedVideo(string source) { }

    void LogInterstitial(string source) { }

    void LogAdBar(string source) { }

    void SetPlayerProperty(string key, object? value) { }

    void Update() { }

    void OnPause() { }

    void OnResume() { }

    void LogDAU() { }

    void LogInstall() { }

    /// <summary>Reports the player's experiments, and the variant of each.</summary>
    void LogPellomarExperiments(IReadOnlyDictionary<string, int> assignments) { }
}
