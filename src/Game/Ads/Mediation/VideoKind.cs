namespace Studio.Game;

/// <summary>
/// A kind of full-screen adverts, with what is under way of it. Rewarded videos and adverts that come between are loaded and shown in the same
/// way; only their names differ, and that one kind pays.
/// </summary>
internal sealed class VideoKind
{
    public required AdFormat Format { get; init; }

    /// <summary>What logs and networks call one of them.</summary>
    public required string Name { get; init; }

    /// <summary>"rv" or "itt", by which the player's record knows what they earn.</summary>
    public required string Category { get; init; }

    /// <summary>One of <see cref="ProviderConstants"/>.</summary>
    public required string Source { get; init; }

    /// <summary>The purposes in the settings, of usual units and of those that pay well.</summary>
    public required string Placement { get; init; }

    public required string HighCpmPlacement { get; init; }

    /// <summary>The setting that tells how often a load is tried again.</summary>
    public required string RetryLimit { get; init; }

    /// <summary>How long a player waits for one.</summary>
    public required int LoadMilliseconds { get; init; }

    public required PreBidSlot BidSlot { get; init; }

    public required string BidRetries { get; init; }

    // What is counted of all of them, and once more of those that pay well.
    public required (StatsAction All, StatsAction HighCpm) LoadStarted { get; init; }

    public required (StatsAction All, StatsAction HighCpm) LoadSucceeded { get; init; }

    public required (StatsAction All, StatsAction HighCpm) LoadFailed { get; init; }

    public required (StatsAction All, StatsAction HighCpm) Earned { get; init; }

    public required StatsAction Clicked { get; init; }

    // What the result of a showing says that came to nothing.
    public required string LoadCancelledError { get; init; }

    public required string LoadFailedError { get; init; }

    public required string LoadTimedOutError { get; init; }

    public required string DisplayCancelledError { get; init; }

    public bool IsRewarded => Format == AdFormat.Rewarded;

    /// <summary>Who waits for a unit to load.</summary>
    public Dictionary<string, TaskCompletionSource<bool>> Loads { get; } = [];

    /// <summary>The units that are on their way.</summary>
    public HashSet<string> Loading { get; } = [];

    /// <summary>The units that wait for another try.</summary>
    public HashSet<string> Retrying { get; } = [];

    /// <summary>How often each unit has failed to load in a row.</summary>
    public Dictionary<string, int> Failures { get; } = [];

    /// <summary>Ends when the advert that is shown is gone.</summary>
    public TaskCompletionSource<AdTaskResult>? Closed { get; set; }

    /// <summary>Ends when the player has earned what the advert promises.</summary>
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

    /// <summary>Releases whoever waits, before the game starts anew.</summary>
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
