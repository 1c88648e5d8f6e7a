/*
 * Translates the friendly name of a placement into the ad unit id to load or show, and an ad unit
 * id back into its stats name. Both directions read the lists in _settings.Placements, where order
 * matters: the first enabled entry wins. ApplyOverride swaps an ad unit for one named by remote
 * configuration and writes the replacement into those same lists, so that later lookups in either
 * direction find it. Without settings, lookups give an empty list, null or an empty string instead
 * of throwing.
 */
namespace Studio.Game;

// Maps placements to ad units.
public sealed partial class AdMediationManager
{
    public const string AdPlacementRewardedVideo = "RewardedVideo";
    public const string AdPlacementHighCPMRewardedVideo = "HighCPMRewardedVideo";
    public const string AdPlacementOtherInterstitial = "OtherInterstitial";
    public const string AdPlacementHighCPMInterstitial = "HighCPMInterstitial";
    public const string AdPlacementMainAdBar = "MainAdBar";
    public const string AdPlacementAppOpen = "AppOpen";
    public const string AdPlacementMRec = "MRec";
    public const string AdPlatformAppLovin = "appLovinMax";
    private const string HighCpmRvTierHigh = "High";
    private const string HighCpmStatsName = "highcpm";

    public static bool IsHighCpmInterstitialsExperimentEnabled => IsOn(ExperimentNames.HighCpmInterstitials);

    public static bool IsHighCpmRewardedVideosExperimentEnabled => IsOn(ExperimentNames.HighCpmRewardedVideos);

    private IEnumerable<AdPlacementSettings> AllPlacements => _settings?.Placements.Values.SelectMany(placements => placements) ?? [];

    /// <summary>
    /// With excludeDisabled the caller gets a new list. Otherwise it gets the list held in the
    /// settings, so changing the result would change the configuration. An unknown name gives an
    /// empty list.
    /// </summary>
    public List<AdPlacementSettings> GetMappedPlacements(string friendlyName, bool excludeDisabled) =>
        _settings?.Placements.GetValueOrDefault(friendlyName) is not { } placements ? []
        : excludeDisabled ? [.. placements.Where(placement => placement.Enabled)]
        : placements;

    /// <summary>
    /// Goes by list order, so a replacement that AssertOverrideExists puts at index 0 is chosen
    /// before the ad unit it replaces.
    /// </summary>
    public AdPlacementSettings? GetFirstEnabledMappedPlacement(string friendlyName) =>
        GetMappedPlacements(friendlyName, excludeDisabled: false).Find(placement => placement.Enabled);

    /// <summary>Returns the analytics name of an ad unit, or null if it isn't configured.</summary>
    public string? GetStatsPlacementNameFromAdUnitId(string adUnitId) =>
        AllPlacements.FirstOrDefault(placement => placement.PlacementName == adUnitId) is { } placement ? GetStatsPlacementName(placement) : null;

    /// <summary>
    /// Decided by the stats name alone, not by the friendly name the ad unit is listed under. An ad
    /// unit that isn't configured has a null stats name and so counts as not high-CPM.
    /// </summary>
    public bool IsAdUnitHighcpm(string adUnitId) => GetStatsPlacementNameFromAdUnitId(adUnitId) == HighCpmStatsName;

    public string GetDefaultRewardedAdId() => GetAdId(AdPlacementRewardedVideo, "rewarded");

    public string GetDefaultInterstitialAdId() => GetAdId(AdPlacementOtherInterstitial, "interstitial");

    public string GetHighCPMInterstitialAdId() => GetAdId(AdPlacementHighCPMInterstitial, "highcpm interstitial");

    /// <summary>
    /// Variant 0, which is also the default, uses the first enabled ad unit; variant 1 or above
    /// selects by the player's tier.
    /// </summary>
    public string GetHighCPMRewardedAdId() =>
        Player.GetExperimentVariant("tiered_high_rv_01", 0) >= 1 ? GetTieredHighCPMRewardedAdId() : GetHighCPMRewardedAdIdDefault();

    private static string GetStatsPlacementName(AdPlacementSettings placement) =>
        placement.PlacementStatsName.Length > 0 ? placement.PlacementStatsName : placement.PlacementName;

    private string GetHighCPMRewardedAdIdDefault() => GetAdId(AdPlacementHighCPMRewardedVideo, "highcpm rewarded");

    /// <summary>
    /// Returns an empty string, not null, when nothing is enabled, so callers must check the
    /// length. The kind only words the log message.
    /// </summary>
    private string GetAdId(string friendlyName, string kind)
    {
        if (GetFirstEnabledMappedPlacement(friendlyName) is { } placement)
        {
            return placement.PlacementName;
        }

        _log.Info($"failed to find enabled {kind} placement for {friendlyName}");
        return "";
    }

    /// <summary>Returns the ad unit whose price tier matches the recent sales of the player's adverts.</summary>
    private string GetTieredHighCPMRewardedAdId()
    {
        // A null or empty assigned tier falls back to "High".
        string tier = Player.AssignedHighCpmRvTier is { Length: > 0 } assigned ? assigned : HighCpmRvTierHigh;
        // Matches by prefix, so the plain key and longer ones such as "HighCPMRewardedVideo2" all
        // take part. Each list offers its first entry of the tier, and if several lists have one,
        // the last is used.
        var found = _settings?.Placements
            .Where(purpose => purpose.Key.StartsWith(AdPlacementHighCPMRewardedVideo, StringComparison.Ordinal))
            .Select(purpose => purpose.Value.Find(placement => placement.Tier == tier))
            .LastOrDefault(placement => placement is not null);
        if (found is not null)
        {
            return found.PlacementName;
        }

        _log.Error($"Failed to load tiered high cpm rewarded placement for tier {tier}");
        return GetHighCPMRewardedAdIdDefault();
    }

    /// <summary>Returns the high-CPM ad units first. Includes disabled ones, because they may still have a loaded advert.</summary>
    private List<AdPlacementSettings> GetHighCPMAndDefaultPlacements(VideoKind kind) =>
        [.. GetMappedPlacements(kind.HighCpmPlacement, excludeDisabled: false), .. GetMappedPlacements(kind.Placement, excludeDisabled: false)];

    /// <summary>Returns the ad unit that the remote configuration uses in place of this one, if any.</summary>
    private string ApplyOverride(string adUnitId)
    {
        // The key is the ad unit id plus a suffix: "abc" looks up "abc_override". An empty value
        // means no replacement.
        string other = ServiceLocator.RemoteConfiguration.GetString(adUnitId + "_override", "");
        if (other.Length == 0)
        {
            return adUnitId;
        }

        // Registered before the id is handed out, because stats names are looked up by ad unit id
        // and would be null for an unlisted one.
        AssertOverrideExists(adUnitId, other);
        return other;
    }

    /// <summary>Registers the replacement ad unit for the same placement, ahead of the original, unless it is already configured.</summary>
    private void AssertOverrideExists(string adUnitId, string overrideId)
    {
        // Makes repeated calls harmless: the second call finds the entry that the first one
        // inserted.
        if (AllPlacements.Any(placement => placement.PlacementName == overrideId))
        {
            return;
        }

        var placements = _settings?.Placements.Values.LastOrDefault(all => all.Exists(placement => placement.PlacementName == adUnitId));
        if (placements?.FindLast(placement => placement.PlacementName == adUnitId) is not { } replaced)
        {
            _log.Error("Failed to assert override, failed to find clone");
            return;
        }

        // The original stays in the list behind the replacement. Copying its stats name keeps both
        // under one name in the statistics, and keeps the result of IsAdUnitHighcpm when that name
        // is set.
        placements.Insert(0, new()
        {
            PlacementName = overrideId,
            Enabled = true,
            PlacementFriendlyName = replaced.PlacementFriendlyName,
            PlacementStatsName = replaced.PlacementStatsName,
            PlacementPosition = replaced.PlacementPosition,
        });
        _log.Info($"Added override for {adUnitId} as {overrideId}");
    }
}
