namespace Studio.Game;

/// <summary>
/// A type of full-screen adverts and its current state. Rewarded videos and interstitials are loaded and shown in the same way. They only differ in
/// their names, and in that rewarded videos grant a reward.
/// </summary>
internal sealed class VideoKind
{
    public required AdFormat Format { get; init; }

    /// <summary>The name in logs and for ad networks.</summary>
    public required string Name { get; init; }

    /// <summary>"rv" or "itt". The player record stores the ad revenue under this key.</summary>
    public required string Category { get; init; }

    /// <summary>One of <see cref="ProviderConstants"/>.</summary>
    public required string Source { get; init; }

    /// <summary>The placements in the settings, for normal and for high-CPM ad units.</summary>
    public required string Placement { get; init; }

    public required string HighCpmPlacement { get; init; }

    /// <summary>The name of the setting for the maximum number of load retries.</summary>
    public required string RetryLimit { get; init; }

    /// <summary>How long a player waits for an advert to load.</summary>
    public required int LoadMilliseconds { get; init; }

    public required PreBidSlot BidSlot { get; init; }

    public required string BidRetries { get; init; }

    // Analytics events for all adverts of this type, and separate ones for high-CPM adverts.
    public required (StatsAction All, StatsAction HighCpm) LoadStarted { get; init; }

    public required (StatsAction All, StatsAction HighCpm) LoadSucceeded { get; init; }

    public required (StatsAction All, StatsAction HighCpm) LoadFailed { get; init; }

    public required (StatsAction All, StatsAction HighCpm) Earned { get; init; }

    public required StatsAction Clicked { get; init; }

    // Error messages in the result of an advert that couldn't be shown.
    public required string LoadCancelledError { get; init; }

    public required string LoadFailedError { get; init; }

    public required string LoadTimedOutError { get; init; }

    public required string DisplayCancelledError { get; init; }

    public bool IsRewarded => Format == AdFormat.Rewarded;

    /// <summary>Callers waiting for an ad unit to load.</summary>
    public Dictionary<string, TaskCompletionSource<bool>> Loads { get; } = [];

    /// <summary>The ad units that are currently loading.</summary>
    public HashSet<string> Loading { get; } = [];

    /// <summary>The ad units with a pending retry.</summary>
    public HashSet<string> Retrying { get; } = [];

    /// <summary>The number of consecutive failed loads of each ad unit.</summary>
    public Dictionary<string, int> Failures { get; } = [];

    /// <summary>Completes when the current advert has closed.</summary>
    public TaskCompletionSource<AdTaskResult>? Closed { get; set; }

    /// <summary>Completes when the player has earned the reward of the advert.</summary>
    public TaskCompletionSource<AdTaskResult>? Granted { get; set; }

    public string LastViewId { get; set; } = "";

    public static VideoKind CreateRewarded() => new()
    {
        Format = AdFormat.Rewarded,
        Name = "rewarded",
        Category = "rv",
        Source = ProviderConstants.Rewarded,
        Placement = AdMediationManager.AdPlacementRewardedVideo,
        HighCpmPlacement = AdMediationManager.AdPlacementHighCPMRewardedVideo,
        RetryLimit = "RVRetryMax",
        LoadMilliseconds = 15000,
        BidSlot = PreBidSlot.RewardedVideo,
        BidRetries = "aps_retry_rv",
        LoadStarted = (StatsAction.rewarded_load_started, StatsAction.rewarded_load_started_highcpm),
        LoadSucceeded = (StatsAction.rewarded_load_succeeded, StatsAction.rewarded_load_succeeded_highcpm),
        LoadFailed = (StatsAction.rewarded_load_failed, StatsAction.rewarded_load_failed_highcpm),
        Earned = (StatsAction.rewarded_impression_ecpm, StatsAction.rewarded_impression_ecpm_highcpm),
        Clicked = StatsAction.rewarded_clicked,
        LoadCancelledError = "cancelled_loading_rv",
        LoadFailedError = "failed_to_load_ad",
        LoadTimedOutError = "timed_out",
        DisplayCancelledError = "cancelled_displaying_rv",
    };

    public static VideoKind CreateInterstitial() => new()
    {
        Format = AdFormat.Interstitial,
        Name = "interstitial",
        Category = "itt",
        Source = ProviderConstants.Interstitial,
        Placement = AdMediationManager.AdPlacementOtherInterstitial,
        HighCpmPlacement = AdMediationManager.AdPlacementHighCPMInterstitial,
        RetryLimit = "ITTRetryMax",
        LoadMilliseconds = 10000,
        BidSlot = PreBidSlot.VideoInterstitial,
        BidRetries = "aps_retry_itt",
        LoadStarted = (StatsAction.interstitial_load_started, StatsAction.interstitial_load_started_highcpm),
        LoadSucceeded = (StatsAction.interstitial_load_succeeded, StatsAction.interstitial_load_succeeded_highcpm),
        LoadFailed = (StatsAction.interstitial_load_failed, StatsAction.interstitial_load_failed_highcpm),
        Earned = (StatsAction.interstitial_impression_ecpm, StatsAction.interstitial_impression_ecpm_highcpm),
        Clicked = StatsAction.interstitial_clicked,
        LoadCancelledError = "cancelled_loading_interstitial",
        LoadFailedError = "ad_failed_to_start",
        LoadTimedOutError = "timed_out_loading_interstitial",
        DisplayCancelledError = "cancelled_displaying_interstitial",
    };

    /// <summary>Releases all waiting callers, before the game restarts.</summary>
    public void TearDown()
    {
        Closed.SafeCancelTask();
        Granted.SafeCancelTask();
        foreach (var load in Loads.Values.ToList())
        {
            load.SafeCancelTask();
        }

        Loads.Clear();
    }
}
