namespace Studio.Game;

// Keeps adverts loaded, and tells whether there is one to show.
public sealed partial class AdMediationManager
{
    private const double LinearBackoffRetryRate = 30;
    private const int LinearRetryMax = 6;

    /// <summary>Simulated adverts are there from this moment on.</summary>
    private const double SecondsToSimulatedAds = 15;

    private readonly Dictionary<string, AvailableVideoInventory> _loadedInventory = [];
    private readonly Dictionary<string, TaskCompletionSource<bool>> _interstitialLoadedMap = [];
    private readonly Dictionary<string, TaskCompletionSource<bool>> _rewardedVideoLoadedMap = [];
    private readonly Dictionary<string, int> _interstitialRetryAttemptMap = [];
    private readonly Dictionary<string, int> _rewardedVideoRetryAttemptMap = [];

    /// <summary>Tells that there is another video to show.</summary>
    public event Action? VideoLoaded;

    /// <summary>How many rewarded videos of each player may be served by interstitials.</summary>
    public int FauxInterstitialCount { get; private set; }

    /// <summary>Offers that only a video pays for are hidden without one.</summary>
    public bool IsRewardedVideoAvailable() =>
        Environment.Current.DoSimulatedAds ? GameApp.Current.Clock.RealTime > SecondsToSimulatedAds
        : GetReadyRewardedAd() is not null
            || (Player.GetFlag("watched_rv", 0) < FauxInterstitialCount ? GetReadyInterstitial() : GetReadyHighCPMInterstitial()) is not null;

    public bool IsInterstitialReady() => GetReadyInterstitial() is not null;

    public bool IsRewardedAdReady() => GetReadyRewardedAd() is not null;

    public bool IsHighCPMRewardedAdReady() => GetReadyHighCPMRewardedAd() is not null;

    public bool IsHighCPMInterstitialReady() => GetReadyHighCPMInterstitial() is not null;

    /// <summary>Whether there is an advert that pays well enough for a large reward.</summary>
    public bool IsHighCPMRewardedAdSlotReady() => !DebugDisableHighCpmRewardedAd && (IsHighCPMRewardedAdReady() || IsHighCPMInterstitialReady());

    private static bool IsNoFillError(int code) => code is AdError.NoFill or AdError.Unspecified;

    private static bool IsReady(AdFormat format, AdPlacementSettings placement) => Network.IsReady(format, placement.PlacementName);

    private AdPlacementSettings? GetReadyHighCPMRewardedAd() =>
        GetMappedPlacements(AdPlacementHighCPMRewardedVideo, excludeDisabled: false).Find(placement => IsReady(AdFormat.Rewarded, placement));

    private AdPlacementSettings? GetReadyHighCPMInterstitial() =>
        GetMappedPlacements(AdPlacementHighCPMInterstitial, excludeDisabled: false).Find(placement => IsReady(AdFormat.Interstitial, placement));

    private AdPlacementSettings? GetReadyRewardedAd() => FindReady(AdFormat.Rewarded, GetHighCPMAndDefaultRewardedAdPlacements());

    private AdPlacementSettings? GetReadyInterstitial() => FindReady(AdFormat.Interstitial, GetHighCPMAndDefaultInterstitialAdPlacements());

    private AdPlacementSettings? FindReady(AdFormat format, List<AdPlacementSettings> placements)
    {
        bool isRewarded = format == AdFormat.Rewarded;
        var best = IsOn("optimize_video_ads_cpm_01") ? GetBestInventory(inventory => inventory.IsRewarded == isRewarded) : null;
        return placements.Find(placement => placement.PlacementName == best?.AdUnitId && IsReady(format, placement))
            ?? placements.Find(placement => IsReady(format, placement));
    }

    /// <summary>What earns most of all that has loaded, whether it can still be shown or not.</summary>
    private AvailableVideoInventory? GetBestInventory(Func<AvailableVideoInventory, bool> isWanted) =>
        _loadedInventory.Values.Where(isWanted).MaxBy(inventory => inventory.CPM);

    private void LoadRewardedAd(string adUnitId)
    {
        if (adUnitId.Length == 0)
        {
            return;
        }

        adUnitId = ApplyOverride(adUnitId);
        CountVideo(StatsAction.rewarded_load_started, StatsAction.rewarded_load_started_highcpm, adUnitId, new() { [StatsProp.ad_id] = adUnitId });
        RequestAmazonAPSRewardedVideoAd(adUnitId).WrapErrors();
        Network.Load(AdFormat.Rewarded, adUnitId);
    }

    private void LoadInterstitial(string adUnitId)
    {
        if (adUnitId.Length == 0)
        {
            return;
        }

        adUnitId = ApplyOverride(adUnitId);
        CountVideo(StatsAction.interstitial_load_started, StatsAction.interstitial_load_started_highcpm, adUnitId, new() { [StatsProp.ad_id] = adUnitId });
        RequestAmazonAPSInterstitialAd(adUnitId).WrapErrors();
        Network.Load(AdFormat.Interstitial, adUnitId);
    }

    /// <summary>Videos of units that pay well are counted once more, by themselves.</summary>
    private void CountVideo(StatsAction action, StatsAction highCpmAction, string adUnitId, Dictionary<StatsProp, object?> properties)
    {
        Stats.Count(action, properties);
        if (IsAdUnitHighcpm(adUnitId))
        {
            Stats.Count(highCpmAction, properties);
        }
    }

    private void OnRewardedAdReady(string adUnitId, AdInfo? info)
    {
        _log.Info("Rewarded ad ready " + adUnitId);
        RecordTier(adUnitId, isSuccess: true);
        OnAdReady(adUnitId, info, "rv", StatsAction.rewarded_load_succeeded, StatsAction.rewarded_load_succeeded_highcpm);
        Complete(_rewardedVideoLoadedMap, adUnitId, isLoaded: true);
        _rewardedVideoRetryAttemptMap[adUnitId] = 0;
        VideoLoaded?.Invoke();
    }

    private void OnInterstitialAdReady(string adUnitId, AdInfo? info)
    {
        _log.Info("Interstitial ad ready " + adUnitId);
        OnAdReady(adUnitId, info, "itt", StatsAction.interstitial_load_succeeded, StatsAction.interstitial_load_succeeded_highcpm);
        Complete(_interstitialLoadedMap, adUnitId, isLoaded: true);
        _interstitialRetryAttemptMap[adUnitId] = 0;
    }

    private void OnAdReady(string adUnitId, AdInfo? info, string kind, StatsAction action, StatsAction highCpmAction)
    {
        bool isHighCpm = IsAdUnitHighcpm(adUnitId);
        string category = kind + (isHighCpm ? "_high" : "_default");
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
            _loadedInventory[adUnitId] = new(kind == "rv", adUnitId, info.Revenue);
        }

        CountVideo(action, highCpmAction, adUnitId, properties);
        if (isHighCpm)
        {
            LogHighCPMCommand.Create(kind == "rv").Enqueue().WrapErrors();
        }
    }

    private void OnRewardedAdLoadFailed(string adUnitId, AdError? error)
    {
        LogMaxError("Failed to load rewarded ad", adUnitId, error);
        CountVideo(StatsAction.rewarded_load_failed, StatsAction.rewarded_load_failed_highcpm, adUnitId, DescribeFailure(adUnitId, error));
        RecordTier(adUnitId, isSuccess: false);
        Complete(_rewardedVideoLoadedMap, adUnitId, isLoaded: false);
        Retry(_rewardedVideoRetryAttemptMap, adUnitId, "RVRetryMax", LoadRewardedAd);
    }

    private void OnInterstitialAdLoadFailed(string adUnitId, AdError? error)
    {
        LogMaxError("Failed to load interstitial ad", adUnitId, error);
        CountVideo(StatsAction.interstitial_load_failed, StatsAction.interstitial_load_failed_highcpm, adUnitId, DescribeFailure(adUnitId, error));
        if (IsAdUnitHighcpm(adUnitId) && IsNoFillError(error?.Code ?? 0))
        {
            LogIttQualityCommand.Create(successful: false).Enqueue().WrapErrors();
        }

        Complete(_interstitialLoadedMap, adUnitId, isLoaded: false);
        Retry(_interstitialRetryAttemptMap, adUnitId, "ITTRetryMax", LoadInterstitial);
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

    /// <summary>How often an expensive unit finds a buyer decides which price the player's next videos are offered for.</summary>
    private void RecordTier(string adUnitId, bool isSuccess)
    {
        if (!IsAdUnitHighcpm(adUnitId) || !IsOn("tiered_high_rv_01"))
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

    private static void Complete(Dictionary<string, TaskCompletionSource<bool>> waiting, string adUnitId, bool isLoaded)
    {
        if (waiting.Remove(adUnitId, out var load))
        {
            load.TrySetResult(isLoaded);
        }
    }

    /// <summary>Tries again after a while, longer each time.</summary>
    private void Retry(Dictionary<string, int> attempts, string adUnitId, string limitKey, Action<string> load)
    {
        int attempt = attempts[adUnitId] = attempts.GetValueOrDefault(adUnitId) + 1;
        bool isLinear = Player.GetExperimentVariant("ad_retry_linear_01", 0) >= 1;
        if (attempt <= (isLinear ? LinearRetryMax : ServiceLocator.RemoteConfiguration.GetInt(limitKey, 1)))
        {
            RetryLater(isLinear ? LinearBackoffRetryRate : Math.Pow(2, Math.Min(6, attempt))).WrapErrors();
        }

        async Task RetryLater(double seconds)
        {
            await GameApp.Current.Waits.Seconds(seconds);
            if (!_isTornDown)
            {
                load(adUnitId);
            }
        }
    }
}
