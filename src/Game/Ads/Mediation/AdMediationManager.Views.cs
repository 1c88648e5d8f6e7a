/*
 * Creates, shows, hides and destroys two ad views, the banner and the medium rectangle, and
 * records what the ad network reports about them. Creating or showing a view does nothing until
 * the network has started and the settings enable a placement, which UsableBanner and UsableMRec
 * check. The first request creates the view and sets an init flag, so that later ones reuse it.
 * Results arrive separately: OnNotice passes them to OnBannerNotice or OnMRecNotice, which send
 * statistics and, for the banner, update the state that callers read.
 */
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

// The banner and the medium rectangle, which are shown next to the game.
public sealed partial class AdMediationManager
{
    private bool _isBannerInitted;
    private bool _isMRecInitted;
    /// <summary>
    /// Set by PauseMRECRefresh. Until then TriggerMrecReload does nothing.
    /// </summary>
    private bool _isMrecPaused;
    /// <summary>
    /// Replaced on each banner load and passed along with clicks, so that a click can be matched to
    /// the impression it belongs to.
    /// </summary>
    private string _lastBannerViewId = "";
    private string _lastMRecViewId = "";

    public AdPlacementSettings? BannerSettings => GetFirstEnabledMappedPlacement(AdPlacementMainAdBar);

    public AdPlacementSettings? MRecSettings => GetFirstEnabledMappedPlacement(AdPlacementMRec);

    /// <summary>True if the banner has an advert, even while hidden. It can then be shown again immediately.</summary>
    public bool HasBannerAd { get; private set; }

    /// <summary>True if the banner was requested and hasn't been hidden since.</summary>
    public bool IsBannerAttemptingToShow { get; private set; }

    /// <summary>True if the banner has an advert and hasn't been hidden since.</summary>
    public bool IsBannerRendered { get; private set; }

    /// <summary>
    /// Null until OnSdkInitialized has run, and again after consent is withdrawn, because both
    /// change _isInitialized. BannerSettings has neither this check nor the one for the platform
    /// being enabled.
    /// </summary>
    private AdPlacementSettings? UsableBanner => _isInitialized && _settings?.Enabled == true ? BannerSettings : null;

    private AdPlacementSettings? UsableMRec => _isInitialized && _settings?.Enabled == true ? MRecSettings : null;

    public AdPosition GetBannerPosition() => ParsePosition(BannerSettings, "banner");

    public AdPosition GetMRecPosition() => ParsePosition(MRecSettings, "MRec");

    /// <summary>Returns the height of the banner in screen pixels, or 0 if there is no banner.</summary>
    public float GetBannerHeight() =>
        BannerSettings is null ? 0 : MainAdBanner.Height * GameApp.Current.Engine!.Host.PixelSize.Width / 1080f;

    /// <summary>Creates the hidden banner and starts loading an advert for it.</summary>
    public void PrepareBannerAd()
    {
        if (!_isBannerInitted && UsableBanner is { } placement)
        {
            // Set before the view is created, so that further calls don't create a second one.
            // DestroyBannerAd clears it again.
            _isBannerInitted = true;
            string unit = ApplyOverride(placement.PlacementName);
            // This isn't awaited, so the view is created without waiting for the request to
            // finish.
            RequestAmazonAPSBannerAd(unit).WrapErrors();
            Network.CreateView(AdFormat.Banner, unit, GetBannerPosition());
            Network.SetViewColor(AdFormat.Banner, unit, ParseColor(placement.PlacementColor));
        }
    }

    public void RenderBannerAd()
    {
        // Returning before the flag is set matters when the network hasn't started:
        // OnSdkInitialized calls this method again for a visible banner, and that call must not be
        // taken for a repeat.
        if (UsableBanner is not { } placement || IsBannerAttemptingToShow)
        {
            return;
        }

        IsBannerAttemptingToShow = true;
        PrepareBannerAd();
        Network.ShowView(AdFormat.Banner, ApplyOverride(placement.PlacementName));
        // An advert that loaded while the banner was hidden counts as rendered at once. Otherwise
        // this stays false until the Loaded notice arrives.
        IsBannerRendered = HasBannerAd;
    }

    public void HideBannerAd()
    {
        if (UsableBanner is not null && _isBannerInitted && IsBannerAttemptingToShow)
        {
            ForceHideBannerAd();
        }
    }

    /// <summary>
    /// Works from BannerSettings, so unlike HideBannerAd it needs neither a started network nor an
    /// earlier request.
    /// </summary>
    public void ForceHideBannerAd()
    {
        // HasBannerAd is left alone, because a hidden banner keeps its advert and RenderBannerAd
        // relies on that.
        IsBannerAttemptingToShow = IsBannerRendered = false;
        if (BannerSettings is { } placement)
        {
            Network.HideView(AdFormat.Banner, placement.PlacementName);
        }
    }

    public void DestroyBannerAd()
    {
        // OnConsentChanged has to call this before it clears _isInitialized. Afterwards
        // UsableBanner is null and the view would not be destroyed.
        if (UsableBanner is { } placement && _isBannerInitted)
        {
            _isBannerInitted = HasBannerAd = IsBannerAttemptingToShow = IsBannerRendered = false;
            Network.DestroyView(AdFormat.Banner, placement.PlacementName);
        }
    }

    public void InitializeMRecAdIfNotInitialized()
    {
        if (!_isMRecInitted && UsableMRec is { } placement)
        {
            _isMRecInitted = true;
            Network.CreateView(AdFormat.MediumRectangle, placement.PlacementName, GetMRecPosition());
        }
    }

    public void RenderMRecAd()
    {
        // The view has to exist before it can be shown. If the placement isn't usable, both steps
        // do nothing.
        InitializeMRecAdIfNotInitialized();
        OnMRec(Network.ShowView);
    }

    public void HideMRecAd() => OnMRec(Network.HideView);

    public void DestroyMrecAd() => OnMRec(Network.DestroyView);

    /// <summary>Loads a new advert into the medium rectangle, which doesn't refresh by itself.</summary>
    public void TriggerMrecReload()
    {
        if (_isMrecPaused)
        {
            InitializeMRecAdIfNotInitialized();
            OnMRec(Network.Load);
        }
    }

    public void PauseMRECRefresh()
    {
        if (!_isMrecPaused)
        {
            // Creates the view first if needed, so that there is one whose refresh can be stopped.
            InitializeMRecAdIfNotInitialized();
            OnMRec(Network.StopRefresh);
            _isMrecPaused = true;
        }
    }

    private static AdPosition ParsePosition(AdPlacementSettings? placement, string kind)
    {
        string text = placement?.PlacementPosition ?? "";
        if (text.Length == 0)
        {
            return AdPosition.BottomCenter;
        }

        // TryParse also accepts numbers, even those without a matching member, so IsDefined is
        // needed to reject a text such as "9999". Names must match in case.
        if (Enum.TryParse(text, out AdPosition position) && Enum.IsDefined(position))
        {
            return position;
        }

        _log.Error($"Failed to parse PlacementPosition in {kind} settings: {text}");
        return AdPosition.BottomCenter;
    }

    private static SKColor ParseColor(string text)
    {
        // An empty text means that no colour was set, so it isn't logged. After a failed read, the
        // caller gets the colour that TryRead left in its out argument.
        if (!HexColor.TryRead(text, out var color) && text.Length > 0)
        {
            _log.Error("Failed to parse PlacementColor in banner settings: " + text);
        }

        return color;
    }

    /// <summary>
    /// Runs one network call on the medium rectangle, or nothing while UsableMRec is null. Callers
    /// pass the network method itself, so the check and the ad unit are kept in one place.
    /// </summary>
    private void OnMRec(Action<AdFormat, string> action)
    {
        if (UsableMRec is { } placement)
        {
            action(AdFormat.MediumRectangle, placement.PlacementName);
        }
    }

    private void OnBannerNotice(AdNotice notice)
    {
        switch (notice.Kind)
        {
            case AdNoticeKind.Loaded:
                IsBannerRendered = HasBannerAd = true;
                MainAdBanner.Instance?.OnBannerAdLoaded();
                ServiceLocator.Analytics.LogBannerImpression(AdPlacementMainAdBar);
                // The new id is stored and counted in one step, so the impression and later clicks
                // carry the same value.
                CountView(StatsAction.banner_impression, notice, _lastBannerViewId = Guid.NewGuid().ToString());
                break;
            case AdNoticeKind.LoadFailed:
                _log.Info($"Failed to load banner ad {notice.AdUnitId} - {notice.Error?.Message}");
                IsBannerRendered = false;
                break;
            case AdNoticeKind.Clicked:
                TrackAdClicked("banner");
                OnAdClickedEvent(notice.AdUnitId, notice.Info, _lastBannerViewId, StatsAction.banner_clicked);
                break;
            case AdNoticeKind.RevenuePaid:
                OnAdRevenuePaidEvent(ProviderConstants.Banner, notice.AdUnitId, notice.Info!, DescribeBanner());
                // Only variant 1 asks for another bid after each paid impression, whereas IsOn
                // would accept any variant above 0. The placement is checked again because consent
                // may have been withdrawn since the advert loaded.
                if (UsableBanner is { } placement && Player.GetExperimentVariant("aps_request_banner", 0) == 1)
                {
                    RequestAmazonAPSBannerAd(ApplyOverride(placement.PlacementName)).WrapErrors();
                }

                break;
        }
    }

    private void OnMRecNotice(AdNotice notice)
    {
        switch (notice.Kind)
        {
            case AdNoticeKind.Loaded:
                CountView(StatsAction.mrec_impression, notice, _lastMRecViewId = Guid.NewGuid().ToString());
                break;
            case AdNoticeKind.LoadFailed:
                _log.Info($"Failed to load MREC ad {notice.AdUnitId} - {notice.Error?.Message}");
                break;
            case AdNoticeKind.Clicked:
                TrackAdClicked("mrec");
                OnAdClickedEvent(notice.AdUnitId, notice.Info, _lastMRecViewId, StatsAction.mrec_clicked);
                break;
            case AdNoticeKind.RevenuePaid:
                OnAdRevenuePaidEvent(ProviderConstants.MRec, notice.AdUnitId, notice.Info!);
                break;
        }
    }

    /// <summary>
    /// Info may be null, in which case the placement and the ad source are sent as null.
    /// </summary>
    private static void CountView(StatsAction action, AdNotice notice, string viewId) => Stats.Count(
        action,
        (StatsProp.placement, notice.Info?.Placement),
        (StatsProp.ad_source, notice.Info?.NetworkName),
        (StatsProp.ad_unit_name, notice.AdUnitId),
        (StatsProp.ad_id, viewId));

    /// <summary>Returns the sizes of the banner and the screen for analytics.</summary>
    private Dictionary<StatsProp, object?> DescribeBanner()
    {
        // The banner counts as being as wide as the screen, so both ratios start from the screen
        // width. A screen of 1080 x 2400 pixels gives a screen ratio of 0.45.
        var screen = GameApp.Current.Engine!.Host.PixelSize;
        float height = GetBannerHeight();
        return new()
        {
            [StatsProp.banner_width] = (float)screen.Width,
            [StatsProp.banner_height] = height,
            [StatsProp.banner_aspect_ratio] = screen.Width / height,
            [StatsProp.screen_width] = screen.Width,
            [StatsProp.screen_height] = screen.Height,
            [StatsProp.screen_aspect_ratio] = screen.Width / (float)screen.Height,
        };
    }
}
