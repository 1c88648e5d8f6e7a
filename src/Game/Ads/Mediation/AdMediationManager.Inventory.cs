using System.Collections.Concurrent;

namespace Studio.Game;

// Keeps adverts preloaded, and reports whether one is available.
public sealed partial class AdMediationManager
{
    private const double LinearBackoffRetryRate = 30;
    private const int LinearRetryMax = 6;

    /// <summary>Simulated adverts become available this many seconds after the start.</summary>
    private const double SecondsToSimulatedAds = 15;

    private readonly VideoKind _rewarded = VideoKind.CreateRewarded();
    private readonly VideoKind _interstitial = VideoKind.CreateInterstitial();

    /// <summary>Concurrent, because an ad network may report a loaded advert while these are compared.</summary>
    private readonly ConcurrentDictionary<string, AvailableVideoInventory> _loadedInventory = [];

    /// <summary>Raised when another video is available.</summary>
    public event Action? VideoLoaded;

    /// <summary>The number of a player's rewarded videos that may be replaced by interstitials.</summary>
    public int FauxInterstitialCount { get; private set; }

    /// <summary>Returns true if a rewarded video can be shown. Offers that require one are hidden otherwise.</summary>
    public bool IsRewardedVideoAvailable() =>
        Environment.Current.DoSimulatedAds ? GameApp.Current.Clock.RealTime > SecondsToSimulatedAds
        : GetReady(_rewarded) is not null
            || (Player.GetFlag("watched_rv", 0) < FauxInterstitialCount ? GetReady(_interstitial) : GetReadyHighCpm(_interstitial)) is not null;

    /// <summary>
    /// True if the player was told that no video is available. Buttons that require one are then hidden until the next video has loaded.
    /// </summary>
    public bool HasToldOfNone { get; set; }

    /// <summary>True while a video is loading. A player who wants one can then wait for a moment.</summary>
    public bool IsRewardedVideoComing => _hasConsent && _rewarded.Loading.Count > 0;

    public bool IsInterstitialReady() => GetReady(_interstitial) is not null;

    public bool IsRewardedAdReady() => GetReady(_rewarded) is not null;

    public bool IsHighCPMRewardedAdReady() => GetReadyHighCpm(_rewarded) is not null;

    public bool IsHighCPMInterstitialReady() => GetReadyHighCpm(_interstitial) is not null;

    /// <summary>Returns whether a high-CPM advert is available, as required for large rewards.</summary>
    public bool IsHighCPMRewardedAdSlotReady() => !DebugDisableHighCpmRewardedAd && (IsHighCPMRewardedAdReady() || IsHighCPMInterstitialReady());

    private static bool IsNoFillError(int code) => code is AdError.NoFill or AdError.Unspecified;

    private bool IsReady(VideoKind kind, AdPlacementSettings placement) => _hasConsent && Network.IsReady(kind.Format, placement.PlacementName);

    private AdPlacementSettings? GetReadyHighCpm(VideoKind kind) =>
        GetMappedPlacements(kind.HighCpmPlacement, excludeDisabled: false).Find(placement => IsReady(kind, placement));

    private AdPlacementSettings? GetReady(VideoKind kind)
    {
        var placements = GetHighCPMAndDefaultPlacements(kind);
        var best = IsOn("optimize_video_ads_cpm_01") ? GetBestInventory(inventory => inventory.IsRewarded == kind.IsRewarded) : null;
        return placements.Find(placement => placement.PlacementName == best?.AdUnitId && IsReady(kind, placement))
            ?? placements.Find(placement => IsReady(kind, placement));
    }

    /// <summary>Returns the loaded advert with the highest CPM, whether or not it can still be shown.</summary>
    private AvailableVideoInventory? GetBestInventory(Func<AvailableVideoInventory, bool> isWanted) =>
        _loadedInventory.Values.Where(isWanted).MaxBy(inventory => inventory.CPM);

    private void LoadVideo(VideoKind kind, string adUnitId)
    {
        // The player may have withdrawn their consent since the last load failed.
        if (_hasConsent && adUnitId.Length > 0)
        {
            adUnitId = ApplyOverride(adUnitId);
            CountVideo(kind.LoadStarted, adUnitId, new() { [StatsProp.ad_id] = adUnitId });
            kind.Loading.Add(adUnitId);
            RequestBid(kind.BidSlot, adUnitId, kind.BidRetries).WrapErrors();
            Network.Load(kind.Format, adUnitId);
        }
    }

    /// <summary>Counts a video event. Events of high-CPM ad units are also counted separately.</summary>
    private void CountVideo((StatsAction All, StatsAction HighCpm) action, string adUnitId, Dictionary<StatsProp, object?> properties)
    {
        Stats.Count(action.All, properties);
        if (IsAdUnitHighcpm(adUnitId))
        {
            Stats.Count(action.HighCpm, properties);
        }
    }

    private void OnVideoReady(VideoKind kind, string adUnitId, AdInfo? info)
    {
        _log.Info($"A {kind.Name} ad is ready: {adUnitId}");
        bool isHighCpm = IsAdUnitHighcpm(adUnitId);
        string category = kind.Category + (isHighCpm ? "_high" : "_default");
        var properties = new Dictionary<StatsProp, object?> { [StatsProp.ad_id] = adUnitId };
        if (info is not null)
        {
            properties[StatsProp.ad_source] = info.NetworkName;
            properties[StatsProp.ad_unit_name] = info.AdUnitId;
            properties[StatsProp.estimated_ecpm] = info.Revenue * 1000;
            properties[StatsProp.average_1] = Player.GetAverageCPM(category, 1);
            properties[StatsProp.average_3] = Player.GetAverageCPM(category, 3);
            properties[StatsProp.average_5] = Player.GetAverageCPM(category, 5);
            properties[StatsProp.average_10] = Player.GetAverageCPM(category, 10);
            _loadedInventory[adUnitId] = new(kind.IsRewarded, adUnitId, info.Revenue);
        }

        RecordTier(kind, adUnitId, isSuccess: true);
        CountVideo(kind.LoadSucceeded, adUnitId, properties);
        if (isHighCpm)
        {
            LogHighCPMCommand.Create(kind.IsRewarded).Enqueue().WrapErrors();
        }

        EndLoad(kind, adUnitId, isLoaded: true);
        kind.Failures[adUnitId] = 0;
        if (kind.IsRewarded)
        {
            HasToldOfNone = false;
            VideoLoaded?.Invoke();
        }
    }

    private void OnVideoLoadFailed(VideoKind kind, string adUnitId, AdError? error)
    {
        LogMaxError($"Failed to load {kind.Name} ad", adUnitId, error);
        CountVideo(kind.LoadFailed, adUnitId, DescribeFailure(adUnitId, error));
        RecordTier(kind, adUnitId, isSuccess: false);
        if (!kind.IsRewarded && IsAdUnitHighcpm(adUnitId) && IsNoFillError(error?.Code ?? 0))
        {
            LogIttQualityCommand.Create(successful: false).Enqueue().WrapErrors();
        }

        EndLoad(kind, adUnitId, isLoaded: false);
        Retry(kind, adUnitId);
    }

    private static Dictionary<StatsProp, object?> DescribeFailure(string adUnitId, AdError? error)
    {
        var properties = new Dictionary<StatsProp, object?> { [StatsProp.ad_id] = adUnitId };
        if (error is not null)
        {
            properties[StatsProp.error] = error.Code;
            properties[StatsProp.message] = error.Message;
            properties[StatsProp.error_details] = error.LoadFailureDetails;
            properties[StatsProp.ad_mediated_error] = error.MediatedMessage;
            properties[StatsProp.ad_mediated_error_code] = error.MediatedCode;
        }

        return properties;
    }

    /// <summary>Records whether a high-CPM ad unit could be filled. This sets the price tier of the player's next videos.</summary>
    private void RecordTier(VideoKind kind, string adUnitId, bool isSuccess)
    {
        if (!kind.IsRewarded || !IsAdUnitHighcpm(adUnitId) || !IsOn("tiered_high_rv_01"))
        {
            return;
        }

        string? tier = AllPlacements.FirstOrDefault(placement => placement.Enabled && placement.PlacementName == adUnitId)?.Tier;
        if (tier is null)
        {
            _log.Error("Couldn't find placement for high CPM RV ad unit " + adUnitId);
        }
        else if (tier.Length == 0)
        {
            _log.Error("Tier name was empty " + adUnitId);
        }
        else
        {
            RecordHighCpmRvLoadResultCommand.Create(isSuccess, tier).Enqueue().WrapErrors();
        }
    }

    private static void EndLoad(VideoKind kind, string adUnitId, bool isLoaded)
    {
        kind.Loading.Remove(adUnitId);
        if (kind.Loads.Remove(adUnitId, out var load))
        {
            load.TrySetResult(isLoaded);
        }
    }

    /// <summary>Retries a load after a delay that grows with each failure. Each ad unit has at most one pending retry.</summary>
    private void Retry(VideoKind kind, string adUnitId)
    {
        int attempt = kind.Failures[adUnitId] = kind.Failures.GetValueOrDefault(adUnitId) + 1;
        bool isLinear = Player.GetExperimentVariant("ad_retry_linear_01", 0) >= 1;
        if (attempt <= (isLinear ? LinearRetryMax : ServiceLocator.RemoteConfiguration.GetInt(kind.RetryLimit, 1)) && kind.Retrying.Add(adUnitId))
        {
            RetryLater(isLinear ? LinearBackoffRetryRate : Math.Pow(2, Math.Min(6, attempt))).WrapErrors();
        }

        async Task RetryLater(double seconds)
        {
            await GameApp.Current.Waits.Seconds(seconds);
            kind.Retrying.Remove(adUnitId);
            if (!_isTornDown && !Network.IsReady(kind.Format, adUnitId))
            {
                LoadVideo(kind, adUnitId);
            }
        }
    }
}
