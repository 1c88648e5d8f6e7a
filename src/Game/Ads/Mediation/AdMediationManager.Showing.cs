namespace Studio.Game;

// Shows full-screen adverts.
public sealed partial class AdMediationManager
{
    /// <summary>How long to wait for the reward callback after a video has closed.</summary>
    private const double SecondsToReward = 0.5;

    private const int SecondsToAppear = 10;
    private const int LongestAdvertSeconds = 180;

    private readonly Dictionary<string, List<AdViewInfo>> _adUnitIdToAdViewInfoMap = [];
    private bool _isShowing;
    private bool _isDisplayed;

    /// <summary>Allows only one offer for a video at a time, from the tap to the end of the video.</summary>
    public OneAtATime Videos { get; } = new();

    /// <summary>Shows a rewarded video. The result tells whether the player has earned the reward.</summary>
    /// <param name="source">Where in the game the video is watched.</param>
    /// <param name="uniqueId">The id of this impression.</param>
    public Task<VideoAdDisplayResult> DisplayRewardedVideo(string source, string uniqueId) => ShowAlone(uniqueId, () => ShowRewardedVideo(source, uniqueId));

    /// <summary>Shows an interstitial.</summary>
    /// <param name="uniqueId">The id of this impression.</param>
    /// <param name="trigger">Where in the game the interstitial is shown.</param>
    public Task<VideoAdDisplayResult> DisplayVideoInterstitial(string uniqueId, string trigger) => ShowAlone(uniqueId, () => Show(_interstitial, uniqueId, trigger));

    /// <summary>Refuses a second advert while one is showing, for example after a double tap. Otherwise the first one would never complete.</summary>
    private async Task<VideoAdDisplayResult> ShowAlone(string uniqueId, Func<Task<VideoAdDisplayResult>> show)
    {
        if (_isShowing)
        {
            return new() { ViewId = uniqueId, ErrorMessage = "already_showing" };
        }

        _isShowing = true;
        try
        {
            return await AdvertBreak.Current.During(show);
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
        if (!isReplaced)
        {
            return await Show(_rewarded, uniqueId, source);
        }

        var shown = await Show(_interstitial, uniqueId, "ITT_AS_RV" + source);
        (shown.IsRvFauxItt, shown.ShouldReward, shown.IsRvFauxIttHighCPM) = (true, shown.ShownSuccessfully, isHighCpm);
        return shown;
    }

    private async Task<VideoAdDisplayResult> Show(VideoKind kind, string uniqueId, string trigger)
    {
        ServiceLocator.BugSnag.LogBreadCrumb(kind.Name + "-video-start");
        var result = new VideoAdDisplayResult { ViewId = kind.LastViewId = uniqueId };
        var placement = GetReady(kind);
        if (placement is null)
        {
            (placement, result.ErrorMessage) = await LoadNow(kind);
        }

        result.StatsPlacementName = placement is null ? null : GetStatsPlacementName(placement);
        if (placement is null || result.ErrorMessage is not null)
        {
            result.DidTimeOut = result.ErrorMessage == kind.LoadTimedOutError || (kind.IsRewarded && result.ErrorMessage == kind.LoadFailedError);
            return result;
        }

        string unit = placement.PlacementName;
        var granted = kind.Granted = new();
        var closed = kind.Closed = new();
        AddToViewInfoMap(unit, trigger, uniqueId);
        _isDisplayed = false;
        Network.Show(kind.Format, unit);
        try
        {
            var end = await WaitForEnd(closed);
            LoadVideo(kind, unit);
            (result.AdInfo, result.ErrorInfo) = (end.AdInfo, end.ErrorInfo);
            result.ShownSuccessfully = end.DidShow || granted.Task.IsCompleted;
            if (!result.ShownSuccessfully)
            {
                result.ErrorMessage = "failed_to_display";
                RemoveFromViewInfoMap(unit, uniqueId);
            }
            else if (kind.IsRewarded)
            {
                await WaitForReward(granted.Task, result);
                if (!result.ShouldReward)
                {
                    RemoveFromViewInfoMap(unit, uniqueId);
                }
            }
            else
            {
                result.FinishedSuccessfully = true;
                result.ErrorMessage = "succeeded";
                AskBidderAgain(unit, end.AdInfo);
            }
        }
        catch (OperationCanceledException) when (!_isTornDown)
        {
            _log.Info($"Task cancelled displaying ad for {unit}");
            result.ErrorMessage = result.ShownSuccessfully ? "cancelled_granting_rv" : kind.DisplayCancelledError;
            RemoveFromViewInfoMap(unit, uniqueId);
        }

        return result;
    }

    /// <summary>Waits until the advert has closed. Times out if the ad network stops responding, so that the game can resume.</summary>
    private async Task<AdTaskResult> WaitForEnd(TaskCompletionSource<AdTaskResult> closed)
    {
        await WaitAwake(closed.Task, SecondsToAppear);
        if (_isDisplayed)
        {
            await WaitAwake(closed.Task, LongestAdvertSeconds);
        }

        return closed.Task.IsCompleted ? await closed.Task : new(false, null, new(AdError.Unspecified, "The ad network didn't respond"));
    }

    /// <summary>
    /// Waits at most this many seconds while the device is awake. Time in sleep mode counts as a single second, because the advert was paused too.
    /// </summary>
    private static async Task WaitAwake(Task end, int seconds)
    {
        for (; seconds > 0 && !end.IsCompleted; seconds--)
        {
            await GameApp.Current.Waits.AtMost(1, end);
        }
    }

    private static async Task WaitForReward(Task<AdTaskResult> granted, VideoAdDisplayResult result)
    {
        if (await GameApp.Current.Waits.AtMost(SecondsToReward, granted))
        {
            (result.AdInfo, result.ErrorInfo) = ((await granted).AdInfo, null);
            result.FinishedSuccessfully = result.ShouldReward = true;
        }
        else
        {
            _log.Info("The player closed the video before it ended");
            result.ErrorMessage = "closed";
        }
    }

    /// <summary>Returns whether to show an interstitial in place of a rewarded video, and whether the reason is its high CPM.</summary>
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
            && GetHighCPMAndDefaultPlacements(_interstitial).Exists(placement => placement.PlacementName == best.AdUnitId && IsReady(_interstitial, placement)))
        {
            (isReplaced, isHighCpm) = (true, isHighCpm || IsAdUnitHighcpm(best.AdUnitId));
        }

        return (isReplaced, isHighCpm);
    }

    /// <summary>Loads an advert while the player waits. Times out after a while.</summary>
    private async Task<(AdPlacementSettings? Placement, string? Error)> LoadNow(VideoKind kind)
    {
        if (GetFirstEnabledMappedPlacement(kind.Placement) is not { } placement || !_hasConsent)
        {
            _log.Info($"No {kind.Name} ad can be shown, no ad placements exist");
            return (null, "no_placements");
        }

        string unit = placement.PlacementName;
        var loaded = kind.Loads[unit] = new();
        LoadVideo(kind, unit);
        await Task.WhenAny(loaded.Task, GameApp.Current.Waits.Milliseconds(kind.LoadMilliseconds));
        kind.Loads.Remove(unit);
        if (_isTornDown)
        {
            throw new OperationCanceledException();
        }

        string? error = loaded.Task.IsCanceled ? kind.LoadCancelledError
            : !loaded.Task.IsCompleted ? kind.LoadTimedOutError
            : await loaded.Task ? null : kind.LoadFailedError;
        if (error is not null)
        {
            _log.Info($"No advert available for {unit}: {error}");
        }

        return (placement, error);
    }

    private void OnVideoNotice(VideoKind kind, AdNotice notice)
    {
        switch (notice.Kind)
        {
            case AdNoticeKind.Loaded:
                OnVideoReady(kind, notice.AdUnitId, notice.Info);
                break;
            case AdNoticeKind.LoadFailed:
                OnVideoLoadFailed(kind, notice.AdUnitId, notice.Error);
                break;
            case AdNoticeKind.Displayed:
                _isDisplayed = true;
                break;
            case AdNoticeKind.Clicked:
                TrackAdClicked(kind.Name);
                OnAdClickedEvent(notice.AdUnitId, notice.Info, kind.LastViewId, kind.Clicked);
                break;
            case AdNoticeKind.RevenuePaid:
                OnAdRevenuePaidEvent(kind.Source, notice.AdUnitId, notice.Info!);
                break;
            case AdNoticeKind.Rewarded:
                kind.Granted?.TrySetResult(new(true, notice.Info, null));
                break;
            case AdNoticeKind.Hidden:
                kind.Closed?.TrySetResult(new(true, notice.Info, null));
                break;
            case AdNoticeKind.DisplayFailed:
                LogMaxError($"Failed to display {kind.Name} ad", notice.AdUnitId, notice.Error);
                kind.Closed?.TrySetResult(new(false, notice.Info, notice.Error));
                break;
        }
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

    /// <summary>Removes an impression that failed and so earns nothing. It may already be gone if its revenue was reported.</summary>
    private void RemoveFromViewInfoMap(string adUnitId, string viewId) =>
        _adUnitIdToAdViewInfoMap.GetValueOrDefault(adUnitId)?.RemoveAll(view => view.ViewId == viewId);
}
