/*
 * Loads, shows and tracks the advert of the first enabled placement mapped for app-open adverts.
 * ShowAppOpenAdIfReady checks that one may be shown, starts it and waits on _appOpenClosed, which
 * OnAppOpenNotice completes when the advert is hidden or fails to display. The view ID chosen
 * before the show ties the later impression and click events to it. A hidden advert triggers the
 * next load.
 */
using Studio.Engine;

namespace Studio.Game;

// Shows the app-open advert over the loading screen, when the game starts or the player returns.
public sealed partial class AdMediationManager
{
    private string _lastAppOpenViewId = "";
    /// <summary>
    /// Replaced for each show. Notices complete it with TrySetResult, so a repeated closing notice
    /// changes nothing.
    /// </summary>
    private TaskCompletionSource<AdTaskResult>? _appOpenClosed;

    public AdPlacementSettings? AppOpenSettings => GetFirstEnabledMappedPlacement(AdPlacementAppOpen);

    /// <param name="suspendDuration">How long the player was away, in seconds.</param>
    public bool CanShowAppOpenAd(float suspendDuration) => AppOpenSettings is { } placement && CanShowAppOpenAd(placement.PlacementName, suspendDuration);

    /// <summary>Completes when the advert has closed, or immediately if none is available.</summary>
    public async Task<VideoAdDisplayResult> ShowAppOpenAdIfReady(float suspendDuration)
    {
        if (AppOpenSettings is not { PlacementName: var unit } || !CanShowAppOpenAd(unit, suspendDuration))
        {
            return new();
        }

        // Enqueued before the advert appears, so the view is recorded even if the display then
        // fails.
        RecordForcedInterstitialViewedCommand.Create("", KnownETs.FeatureAppOpenAds).Enqueue().WrapErrors();
        InterstitialPlanner.MarkPrompted();
        _lastAppOpenViewId = Guid.NewGuid().ToString();
        return await ShowAlone(_lastAppOpenViewId, async () =>
        {
            _isDisplayed = false;
            // Must be set before Network.Show, because a notice completes whatever source the
            // field holds when it arrives. The local variable keeps this call waiting on its own
            // source.
            var closed = _appOpenClosed = new();
            Network.Show(AdFormat.AppOpen, unit);
            return new() { ViewId = _lastAppOpenViewId, ShownSuccessfully = (await WaitForEnd(closed)).DidShow };
        });
    }

    public void LoadAppOpenAd()
    {
        if (_hasConsent && AppOpenSettings is { PlacementName: var unit } && !Network.IsReady(AdFormat.AppOpen, unit))
        {
            Stats.Count(StatsAction.app_open_ad_load_started, (StatsProp.ad_id, unit));
            Network.Load(AdFormat.AppOpen, unit);
        }
    }

    /// <summary>
    /// All conditions must hold, but the check of the duration only blocks on an explicit false: if
    /// the template or its AppOpenAd component is missing, null != false is true and any duration
    /// passes.
    /// </summary>
    private bool CanShowAppOpenAd(string adUnitId, float suspendDuration) =>
        _hasConsent
        && Player.SeesAdverts
        && Network.IsReady(AdFormat.AppOpen, adUnitId)
        && ET.Get(KnownETs.FeatureAppOpenAds)?.Components?.AppOpenAd?.Allows(suspendDuration) != false
        && ServiceLocator.Requirements.CheckFeature(KnownETs.FeatureAppOpenAds)
        && AdTuningComponent.ShouldShow(KnownETs.FeatureAppOpenAds).ShouldShow;

    private void OnAppOpenNotice(AdNotice notice)
    {
        switch (notice.Kind)
        {
            case AdNoticeKind.Loaded:
                _log.Info("App open ad ready " + notice.AdUnitId);
                Stats.Count(
                    StatsAction.app_open_ad_load_succeeded,
                    (StatsProp.ad_id, notice.AdUnitId),
                    (StatsProp.ad_source, notice.Info?.NetworkName),
                    (StatsProp.ad_unit_name, notice.Info?.AdUnitId));
                break;
            case AdNoticeKind.LoadFailed:
                LogMaxError("Failed to load app open ad", notice.AdUnitId, notice.Error);
                Stats.Count(StatsAction.app_open_ad_load_failed, DescribeFailure(notice.AdUnitId, notice.Error));
                break;
            case AdNoticeKind.Displayed:
                _isDisplayed = true;
                Stats.Count(
                    StatsAction.app_open_ad_impression,
                    (StatsProp.placement, "loading_screen"),
                    (StatsProp.ad_source, notice.Info?.NetworkName),
                    (StatsProp.ad_unit_name, notice.AdUnitId),
                    (StatsProp.ad_id, _lastAppOpenViewId));
                break;
            case AdNoticeKind.DisplayFailed:
                LogMaxError("Failed to display app open ad", notice.AdUnitId, notice.Error);
                // Ends the same wait as Hidden does, but with false, so the caller learns that
                // nothing was shown.
                _appOpenClosed?.TrySetResult(new(false, notice.Info, notice.Error));
                break;
            case AdNoticeKind.Hidden:
                _appOpenClosed?.TrySetResult(new(true, notice.Info, null));
                MainGame.Instance.LoadingScreen.Live()?.EndFakeLoad(200).WrapErrors();
                // The advert has been used up, so another is requested now to be ready for the
                // player's next return.
                LoadAppOpenAd();
                break;
            case AdNoticeKind.Clicked:
                OnAdClickedEvent(notice.AdUnitId, notice.Info, _lastAppOpenViewId, StatsAction.app_open_ad_clicked);
                break;
            case AdNoticeKind.RevenuePaid:
                OnAdRevenuePaidEvent(ProviderConstants.AppOpen, notice.AdUnitId, notice.Info!);
                break;
        }
    }
}
