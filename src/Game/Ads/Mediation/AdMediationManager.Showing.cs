namespace Studio.Game;

// Shows full-screen adverts.
public sealed partial class AdMediationManager
{
    private const int RewardedLoadMilliseconds = 15000;
    private const int InterstitialLoadMilliseconds = 10000;

    /// <summary>A reward may be told a moment after its video has closed.</summary>
    private const int LateRewardMilliseconds = 500;

    private const double SecondsToAppear = 10;
    private const double LongestAdvertSeconds = 180;

    private readonly Dictionary<string, List<AdViewInfo>> _adUnitIdToAdViewInfoMap = [];
    private TaskCompletionSource<AdTaskResult>? _interstitialViewed;
    private TaskCompletionSource<AdTaskResult>? _rewardedInterstitialViewed;
    private TaskCompletionSource<AdTaskResult>? _rewardedVideoGrantPromise;
    private string _lastRVViewId = "";
    private string _lastITTViewId = "";
    private bool _isShowing;
    private bool _isDisplayed;

    /// <summary>Shows a video; the result tells whether the player has earned what it promises.</summary>
    /// <param name="source">Where in the game it is watched.</param>
    /// <param name="uniqueId">Names this showing.</param>
    public Task<VideoAdDisplayResult> DisplayRewardedVideo(string source, string uniqueId) => ShowAlone(uniqueId, () => ShowRewardedVideo(source, uniqueId));

    /// <summary>Shows an advert that comes between.</summary>
    /// <param name="uniqueId">Names this showing.</param>
    /// <param name="trigger">Where in the game it comes.</param>
    public Task<VideoAdDisplayResult> DisplayVideoInterstitial(string uniqueId, string trigger) => ShowAlone(uniqueId, () => ShowInterstitial(uniqueId, trigger));

    /// <summary>A second advert at the same time, as by two taps in one moment, would leave the first one waiting for ever.</summary>
    private async Task<VideoAdDisplayResult> ShowAlone(string uniqueId, Func<Task<VideoAdDisplayResult>> show)
    {
        if (_isShowing)
        {
            return new() { ViewId = uniqueId, ErrorMessage = "already_showing" };
        }

        _isShowing = true;
        try
        {
            return await show();
        }
        finally
        {
            _isShowing = false;
        }
    }

    private async Task<VideoAdDisplayResult> ShowRewardedVideo(string source, string uniqueId)
    {
        var (isReplaced, isHighCpm) = FindBetterInterstitial();
        if (isReplaced)
        {
            ServiceLocator.Analytics.LogInterstitial(source);
        }
        else
        {
            ServiceLocator.Analytics.LogRewardedVideo(source);
        }

        SetFlagCommand.CreateIncrement(Player, "watched_rv", 1).Enqueue().WrapErrors();
        ServiceLocator.BugSnag.LogBreadCrumb("rewarded-video-start");
        if (isReplaced)
        {
            var shown = await ShowInterstitial(uniqueId, "ITT_AS_RV" + source);
            (shown.IsRvFauxItt, shown.ShouldReward, shown.IsRvFauxIttHighCPM) = (true, shown.ShownSuccessfully, isHighCpm);
            return shown;
        }

        var result = new VideoAdDisplayResult { ViewId = _lastRVViewId = uniqueId };
        var placement = GetReadyRewardedAd();
        if (placement is null)
        {
            (placement, result.ErrorMessage) = await LoadNow(
                AdPlacementRewardedVideo, "an rv", _rewardedVideoLoadedMap, LoadRewardedAd, RewardedLoadMilliseconds, "cancelled_loading_rv", "failed_to_load_ad", "timed_out");
            result.StatsPlacementName = placement is null ? null : GetStatsPlacementName(placement);
            if (result.ErrorMessage is not null)
            {
                result.DidTimeOut = result.ErrorMessage is "failed_to_load_ad" or "timed_out";
                return result;
            }
        }

        string unit = placement!.PlacementName;
        result.StatsPlacementName = GetStatsPlacementName(placement);
        var grant = _rewardedVideoGrantPromise = new();
        var closed = _rewardedInterstitialViewed = new();
        AddToViewInfoMap(unit, source, uniqueId);
        _isDisplayed = false;
        Network.Show(AdFormat.Rewarded, unit);
        try
        {
            var end = await WaitForEnd(closed);
            LoadRewardedAd(unit);
            if (!end.DidShow && !grant.Task.IsCompleted)
            {
                (result.AdInfo, result.ErrorInfo, result.ErrorMessage) = (end.AdInfo, end.ErrorInfo, "failed_to_display");
                RemoveFromViewInfoMap(unit, uniqueId);
                return result;
            }

            result.ShownSuccessfully = true;
            await Task.WhenAny(grant.Task, GameApp.Current.Waits.Milliseconds(LateRewardMilliseconds));
            if (!grant.Task.IsCompleted)
            {
                _log.Info("The player has closed the video before its end");
                (result.AdInfo, result.ErrorInfo, result.ErrorMessage) = (end.AdInfo, end.ErrorInfo, "closed");
                return result;
            }

            result.AdInfo = (await grant.Task).AdInfo;
            result.FinishedSuccessfully = result.ShouldReward = true;
            return result;
        }
        catch (OperationCanceledException)
        {
            _log.Info($"Task cancelled displaying ad for {unit}");
            result.ErrorMessage = result.ShownSuccessfully ? "cancelled_granting_rv" : "cancelled_displaying_rv";
            RemoveFromViewInfoMap(unit, uniqueId);
            return result;
        }
    }

    private async Task<VideoAdDisplayResult> ShowInterstitial(string uniqueId, string trigger)
    {
        ServiceLocator.BugSnag.LogBreadCrumb("interstitial-video-start");
        var result = new VideoAdDisplayResult { ViewId = _lastITTViewId = uniqueId };
        var placement = GetReadyInterstitial();
        if (placement is null)
        {
            (placement, result.ErrorMessage) = await LoadNow(
                AdPlacementOtherInterstitial,
                "an interstitial",
                _interstitialLoadedMap,
                LoadInterstitial,
                InterstitialLoadMilliseconds,
                "cancelled_loading_interstitial",
                "ad_failed_to_start",
                "timed_out_loading_interstitial");
            result.StatsPlacementName = placement is null ? null : GetStatsPlacementName(placement);
            if (result.ErrorMessage is not null)
            {
                result.DidTimeOut = result.ErrorMessage == "timed_out_loading_interstitial";
                return result;
            }
        }

        string unit = placement!.PlacementName;
        result.StatsPlacementName = GetStatsPlacementName(placement);
        var closed = _interstitialViewed = new();
        AddToViewInfoMap(unit, trigger, uniqueId);
        _isDisplayed = false;
        Network.Show(AdFormat.Interstitial, unit);
        try
        {
            var end = await WaitForEnd(closed);
            LoadInterstitial(unit);
            (result.AdInfo, result.ErrorInfo) = (end.AdInfo, end.ErrorInfo);
            AskBidderAgain(unit, end.AdInfo);
            if (!end.DidShow)
            {
                _log.Error("Failed displaying ad for " + unit);
                RemoveFromViewInfoMap(unit, uniqueId);
            }

            result.ShownSuccessfully = result.FinishedSuccessfully = end.DidShow;
            result.ErrorMessage = end.DidShow ? "succeeded" : "failed_to_display";
        }
        catch (OperationCanceledException)
        {
            _log.Info($"Task cancelled displaying ad for {unit}");
            result.ErrorMessage = "cancelled_displaying_interstitial";
            RemoveFromViewInfoMap(unit, uniqueId);
        }

        return result;
    }

    /// <summary>The game goes on, too, when nothing is heard of an advert any more.</summary>
    private async Task<AdTaskResult> WaitForEnd(TaskCompletionSource<AdTaskResult> closed)
    {
        await Task.WhenAny(closed.Task, GameApp.Current.Waits.Seconds(SecondsToAppear));
        if (_isDisplayed)
        {
            await Task.WhenAny(closed.Task, GameApp.Current.Waits.Seconds(LongestAdvertSeconds));
        }

        return closed.Task.IsCompleted ? await closed.Task : new(false, null, new(AdError.Unspecified, "Nothing was heard of the advert"));
    }

    /// <summary>Whether an interstitial is shown in place of a rewarded video, and whether that is because it pays well.</summary>
    private (bool IsReplaced, bool IsHighCpm) FindBetterInterstitial()
    {
        bool isHighCpm = false, isReplaced = false;
        if (!IsHighCPMRewardedAdReady())
        {
            isHighCpm = IsHighCPMInterstitialReady();
            isReplaced = isHighCpm || (Player.GetFlag("watched_rv", 0) < FauxInterstitialCount && IsInterstitialReady());
        }

        if (IsOn("optimize_video_ads_cpm_01")
            && GetBestInventory(_ => true) is { IsRewarded: false } best
            && GetHighCPMAndDefaultInterstitialAdPlacements().Exists(placement => placement.PlacementName == best.AdUnitId && IsReady(AdFormat.Interstitial, placement)))
        {
            (isReplaced, isHighCpm) = (true, isHighCpm || IsAdUnitHighcpm(best.AdUnitId));
        }

        return (isReplaced, isHighCpm);
    }

    /// <summary>Loads an advert while the player waits, for a limited time.</summary>
    private async Task<(AdPlacementSettings? Placement, string? Error)> LoadNow(
        string friendlyName,
        string kind,
        Dictionary<string, TaskCompletionSource<bool>> waiting,
        Action<string> load,
        int milliseconds,
        string cancelled,
        string failed,
        string timedOut)
    {
        if (GetFirstEnabledMappedPlacement(friendlyName) is not { } placement || !_hasRegisteredCallbacks)
        {
            _log.Info($"Can't show {kind}, no ad placements exist");
            return (null, "no_placements");
        }

        string unit = placement.PlacementName;
        var loaded = waiting[unit] = new();
        load(unit);
        await Task.WhenAny(loaded.Task, GameApp.Current.Waits.Milliseconds(milliseconds));
        waiting.Remove(unit);
        string? error = loaded.Task.IsCanceled ? cancelled : !loaded.Task.IsCompleted ? timedOut : !await loaded.Task ? failed : null;
        if (error is not null)
        {
            _log.Info($"There is no advert for {unit}: {error}");
        }

        return (placement, error);
    }

    private void OnRewardedNotice(AdNotice notice)
    {
        switch (notice.Kind)
        {
            case AdNoticeKind.Loaded:
                OnRewardedAdReady(notice.AdUnitId, notice.Info);
                break;
            case AdNoticeKind.LoadFailed:
                OnRewardedAdLoadFailed(notice.AdUnitId, notice.Error);
                break;
            case AdNoticeKind.Displayed:
                _isDisplayed = true;
                break;
            case AdNoticeKind.Clicked:
                TrackAdClicked("rewarded");
                OnAdClickedEvent(notice.AdUnitId, notice.Info, _lastRVViewId, StatsAction.rewarded_clicked);
                break;
            case AdNoticeKind.RevenuePaid:
                OnAdRevenuePaidEvent(ProviderConstants.Rewarded, notice.AdUnitId, notice.Info!);
                break;
            case AdNoticeKind.Rewarded:
                End(ref _rewardedVideoGrantPromise, new(true, notice.Info, null));
                break;
            case AdNoticeKind.Hidden:
                End(ref _rewardedInterstitialViewed, new(true, notice.Info, null));
                break;
            case AdNoticeKind.DisplayFailed:
                LogMaxError("Rewarded video failed to display", notice.AdUnitId, notice.Error);
                End(ref _rewardedInterstitialViewed, new(false, notice.Info, notice.Error));
                break;
        }
    }

    private void OnInterstitialNotice(AdNotice notice)
    {
        switch (notice.Kind)
        {
            case AdNoticeKind.Loaded:
                OnInterstitialAdReady(notice.AdUnitId, notice.Info);
                break;
            case AdNoticeKind.LoadFailed:
                OnInterstitialAdLoadFailed(notice.AdUnitId, notice.Error);
                break;
            case AdNoticeKind.Displayed:
                _isDisplayed = true;
                break;
            case AdNoticeKind.Clicked:
                TrackAdClicked("interstitial");
                OnAdClickedEvent(notice.AdUnitId, notice.Info, _lastITTViewId, StatsAction.interstitial_clicked);
                break;
            case AdNoticeKind.RevenuePaid:
                OnAdRevenuePaidEvent(ProviderConstants.Interstitial, notice.AdUnitId, notice.Info!);
                break;
            case AdNoticeKind.Hidden:
                _log.Info("Finished showing interstitial ad " + notice.AdUnitId);
                End(ref _interstitialViewed, new(true, notice.Info, null));
                break;
            case AdNoticeKind.DisplayFailed:
                LogMaxError("Failed to display interstitial ad", notice.AdUnitId, notice.Error);
                End(ref _interstitialViewed, new(false, notice.Info, notice.Error));
                break;
        }
    }

    private static void End(ref TaskCompletionSource<AdTaskResult>? promise, AdTaskResult result)
    {
        var ended = promise;
        promise = null;
        ended?.TrySetResult(result);
    }

    private void AddToViewInfoMap(string adUnitId, string trigger, string viewId)
    {
        if (!_adUnitIdToAdViewInfoMap.TryGetValue(adUnitId, out var views))
        {
            _adUnitIdToAdViewInfoMap[adUnitId] = views = [];
        }

        views.Add(new(adUnitId, trigger, viewId));
    }

    private AdViewInfo? DequeueFromViewInfoMap(string adUnitId)
    {
        if (_adUnitIdToAdViewInfoMap.GetValueOrDefault(adUnitId) is not { Count: > 0 } views)
        {
            return null;
        }

        var oldest = views[0];
        views.RemoveAt(0);
        return oldest;
    }

    /// <summary>What failed earns nothing. Its earnings may have been told already.</summary>
    private void RemoveFromViewInfoMap(string adUnitId, string viewId) =>
        _adUnitIdToAdViewInfoMap.GetValueOrDefault(adUnitId)?.RemoveAll(view => view.ViewId == viewId);
}
