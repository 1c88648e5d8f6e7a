using System.Globalization;

namespace Studio.Game;

/// <summary>A service that wants to know what players do. Each takes what it can use.</summary>
public interface IAnalyticsProvider
{
    /// <summary>The provider's own part of the settings.</summary>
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

    /// <summary>Reads the provider's own part of the settings, and gives it to its sampler.</summary>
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

    /// <summary>Tells in which experiments the player takes part, and in which variant of each.</summary>
    void LogPellomarExperiments(IReadOnlyDictionary<string, int> assignments) { }
}
