using Studio.Engine;

namespace Studio.Game;

// The advert over the loading screen, when the game starts or the player comes back.
public sealed partial class AdMediationManager
{
    private string _lastAppOpenViewId = "";

    public AdPlacementSettings? AppOpenSettings => GetFirstEnabledMappedPlacement(AdPlacementAppOpen);

    /// <param name="suspendDuration">How long the player was away, in seconds.</param>
    public bool CanShowAppOpenAd(float suspendDuration) => AppOpenSettings is { } placement && CanShowAppOpenAd(placement.PlacementName, suspendDuration);

    public void ShowAppOpenAdIfReady(float suspendDuration)
    {
        if (AppOpenSettings is { } placement && CanShowAppOpenAd(placement.PlacementName, suspendDuration))
        {
            RecordForcedInterstitialViewedCommand.Create("", KnownETs.FeatureAppOpenAds).Enqueue().WrapErrors();
            _lastAppOpenViewId = Guid.NewGuid().ToString();
            Network.Show(AdFormat.AppOpen, placement.PlacementName);
        }
    }

    public void LoadAppOpenAd()
    {
        if (AppOpenSettings is { PlacementName: var unit } && !Network.IsReady(AdFormat.AppOpen, unit))
        {
            Stats.Count(StatsAction.app_open_ad_load_started, (StatsProp.ad_id, unit));
            Network.Load(AdFormat.AppOpen, unit);
        }
    }

    private static bool CanShowAppOpenAd(string adUnitId, float suspendDuration) =>
        Player.SeesAdverts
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
                Stats.Count(
                    StatsAction.app_open_ad_impression,
                    (StatsProp.placement, "loading_screen"),
                    (StatsProp.ad_source, notice.Info?.NetworkName),
                    (StatsProp.ad_unit_name, notice.AdUnitId),
                    (StatsProp.ad_id, _lastAppOpenViewId));
                break;
            case AdNoticeKind.DisplayFailed:
                LogMaxError("Failed to display app open ad", notice.AdUnitId, notice.Error);
                break;
            case AdNoticeKind.Hidden:
                MainGame.Instance.LoadingScreen.Live()?.EndFakeLoad(200).WrapErrors();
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
