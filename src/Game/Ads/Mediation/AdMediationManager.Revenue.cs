/*
 * Turns a paid impression into reports for the ad network, analytics, the game's own statistics
 * and the player's revenue records. OnAdRevenuePaidEvent gathers the properties in one dictionary,
 * and for full-screen adverts takes the matching view from the queue that was filled when the
 * advert was shown. CountImpression then picks the statistic by source, and the averages go out
 * last, after the new impression was recorded. Clicks take a separate path and share only the
 * basic properties.
 */
namespace Studio.Game;

// Tracks ad revenue and clicks.
public sealed partial class AdMediationManager
{
    private const int SamplesOfAverages = 5;

    /// <summary>
    /// Holds the view ids that already had a click counted.
    /// </summary>
    private readonly HashSet<string> _adViewIdsClickedMap = [];

    private void OnAdRevenuePaidEvent(string source, string adUnitId, AdInfo info, Dictionary<StatsProp, object?>? additional = null)
    {
        // Zero and negative revenue stops here, before anything is reported. Written as a
        // negation, the test would also stop NaN, which "<= 0" would let through.
        if (!(info.Revenue > 0))
        {
            return;
        }

        TrackAdView(source);
        ServiceLocator.Analytics.LogAdImpression(source, info, Network.CountryCode);
        var properties = GetStatsPropertiesFromAdInfo(adUnitId, info);
        properties[StatsProp.ad_format] = source;
        properties[StatsProp.currency] = "USD";
        properties[StatsProp.value] = info.Revenue;
        // Revenue is for one impression and eCPM for a thousand: 0.012 USD gives 12.
        properties[StatsProp.estimated_ecpm] = info.Revenue * 1000;
        if (source is ProviderConstants.Rewarded or ProviderConstants.Interstitial)
        {
            // The notice carries no view id of the game, so the oldest waiting view of this ad
            // unit is taken. That relies on Show removing the views of adverts that failed to
            // display.
            if (DequeueFromViewInfoMap(adUnitId) is { } view)
            {
                properties[StatsProp.trigger] = view.Trigger;
                properties[StatsProp.ad_id] = view.ViewId;
            }
            else
            {
                _log.Error($"Failed to get mapped AdViewInfo for ecpm stat for adUnitId: {adUnitId} source: {source}");
            }
        }

        if (_settings is { IronSrcAppKey.Length: > 0 })
        {
            properties[StatsProp.iron_src_key] = _settings.IronSrcAppKey;
        }

        AddWaterfall(properties, info);
        // Applied last, so a caller's value replaces one set above under the same key.
        foreach (var (key, value) in additional ?? [])
        {
            properties[key] = value;
        }

        CountImpression(source, (float)(info.Revenue * 1000), adUnitId, properties);
        Player.TrackAdsRevenue(info.Revenue, "USD");
        SendAverageCPMsToAnalytics();
    }

    /// <summary>Adds the details of the auction that sold an impression.</summary>
    internal static void AddWaterfall(Dictionary<StatsProp, object?> properties, AdInfo info)
    {
        if (info.Waterfall is { } waterfall)
        {
            properties[StatsProp.applovin_waterfall_name] = waterfall.Name;
            properties[StatsProp.applovin_test_name] = waterfall.TestName;
            // Converts milliseconds to seconds: 250 becomes 0.25. The float divisor avoids integer
            // division.
            properties[StatsProp.applovin_latency] = waterfall.LatencyMilliseconds / 1000f;
        }

        properties[StatsProp.applovin_dsp_name] = info.DspName;
    }

    /// <summary>
    /// Interstitials, rewarded videos and banners are also recorded with their CPM, while MRec and
    /// app open adverts are only counted. Another source does nothing.
    /// </summary>
    private void CountImpression(string source, float cpm, string adUnitId, Dictionary<StatsProp, object?> properties)
    {
        switch (source)
        {
            case ProviderConstants.Interstitial or ProviderConstants.Rewarded:
                var kind = source == ProviderConstants.Rewarded ? _rewarded : _interstitial;
                CountVideo(kind.Earned, adUnitId, properties);
                LogAdRevenueCommand.Record(kind.Category, cpm, IsAdUnitHighcpm(adUnitId));
                break;
            case ProviderConstants.Banner:
                Stats.Count(StatsAction.banner_impression_ecpm, properties);
                LogAdRevenueCommand.Record("banner", cpm, isHighCPM: false);
                break;
            case ProviderConstants.MRec:
                Stats.Count(StatsAction.mrec_impression_ecpm, properties);
                break;
            case ProviderConstants.AppOpen:
                Stats.Count(StatsAction.app_open_ad_impression_ecpm, properties);
                break;
        }
    }

    /// <summary>
    /// Sends one player property per recorded category, so "banner" becomes "avg_banner".
    /// </summary>
    private static void SendAverageCPMsToAnalytics()
    {
        foreach (string category in Player.AdRevenueRecords.Keys)
        {
            ServiceLocator.Analytics.SetPlayerProperty("avg_" + category, Player.GetAverageCPM(category, SamplesOfAverages));
        }
    }

    /// <summary>
    /// Builds a new dictionary on each call, so callers may add to it freely. Without info, the
    /// source and creative are null, and an ad unit that isn't configured has a null waterfall.
    /// </summary>
    private Dictionary<StatsProp, object?> GetStatsPropertiesFromAdInfo(string adUnitId, AdInfo? info) => new()
    {
        [StatsProp.ad_platform] = AdPlatformAppLovin,
        [StatsProp.ad_source] = info?.NetworkName,
        [StatsProp.ad_unit_name] = adUnitId,
        [StatsProp.waterfall] = GetStatsPlacementNameFromAdUnitId(adUnitId),
        [StatsProp.ad_creative] = info?.CreativeId,
    };

    /// <summary>Counts only the first click on each impression.</summary>
    private void OnAdClickedEvent(string adUnitId, AdInfo? info, string viewId, StatsAction action)
    {
        // Add returns false for an id already in the set, which drops further clicks. For videos
        // the id is that of the view shown last.
        if (_adViewIdsClickedMap.Add(viewId))
        {
            var properties = GetStatsPropertiesFromAdInfo(adUnitId, info);
            properties[StatsProp.ad_id] = viewId;
            Stats.Count(action, properties);
        }
    }
}
