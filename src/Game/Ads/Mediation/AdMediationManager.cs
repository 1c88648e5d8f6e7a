using System.Globalization;

namespace Studio.Game;

/// <summary>
/// Loads adverts and shows them. Requests none without the player's consent, keeps the next advert preloaded, and returns the result of each showing
/// to the caller.
/// </summary>
public sealed partial class AdMediationManager
{
    private static readonly Logger _log = Logger.For<AdMediationManager>();

    private AdSettings? _globalSettings;
    private PlatformAdSettings? _settings;
    private bool _hasRegisteredCallbacks;

    /// <summary>True if the player has agreed to adverts, so that the ad networks may be used.</summary>
    private bool _hasConsent;
    private bool _isInitialized;
    private bool _isExperimentStateReady;
    private bool _debugDisableHighCpmRewardedAd;

    /// <summary>Keywords that tell ad networks how valuable the player is as a viewer.</summary>
    public string[] MaxTargettingKeywords
    {
        get
        {
            int score = GameState.Player.IttQualityScore;
            string level = score < 40 ? "low" : score < 70 ? "medium" : "high";
            return [$"user_quality:{level}", $"user_quality_rating:{score}"];
        }
    }

    /// <summary>Disables high-CPM adverts, so that developers can test the game without them.</summary>
    public bool DebugDisableHighCpmRewardedAd
    {
        get => !GameConstants.IsReleaseBuild && _debugDisableHighCpmRewardedAd;
        set => _debugDisableHighCpmRewardedAd = value;
    }

    private static IAdNetwork Network => GameApp.Current.AdNetwork;

    private static Player Player => GameState.Player;

    /// <summary>
    /// Loads the settings and, if the player has agreed to adverts, starts the ad networks. Returns false if the settings couldn't be loaded.
    /// </summary>
    public async Task<bool> Init()
    {
        _loadedInventory.Clear();
        _globalSettings = AdSettings.Load();
        if (_globalSettings is null)
        {
            _log.Error("Failed to init ad mediation - global settings could not be loaded");
            return false;
        }

        if (!_globalSettings.PlatformSettings.TryGetValue("Android", out _settings))
        {
            _log.Error("Failed to load platform settings for Android");
            return false;
        }

        if (_settings.Enabled)
        {
            if (_settings.MegaRewardsRaw is { } offers)
            {
                ServiceLocator.MegaRewards.Init(offers);
            }

            if (await ServiceLocator.Compliance.CanRequestAds())
            {
                Begin();
            }
        }

        if (!string.IsNullOrEmpty(GameState.RawAdConfiguration))
        {
            LoadRuntimeConfiguration(GameState.RawAdConfiguration);
        }

        return true;
    }

    /// <summary>Called when the player gives or withdraws consent. The change applies immediately.</summary>
    public void OnConsentChanged(bool canRequestAds)
    {
        if (!canRequestAds)
        {
            MainAdBanner.Instance?.HideIfShown();
            DestroyBannerAd();
            DestroyMrecAd();
            _hasConsent = _isInitialized = _isAmazonAPSInitialized = _isMRecInitted = false;
            Network.Stop();
            _rewarded.Loading.Clear();
            _interstitial.Loading.Clear();
        }
        else if (!_hasConsent && _settings?.Enabled == true)
        {
            Begin();
        }
    }

    /// <summary>Called when the player's experiments have loaded, because they affect which adverts are used.</summary>
    public void OnPlayerExperimentsLoaded()
    {
        _isExperimentStateReady = true;
        if (_isInitialized && _globalSettings is not null)
        {
            OnExperimentsLoadedAndSdkInitialized();
        }
    }

    private static bool IsOn(string experiment) => Player.GetExperimentVariant(experiment, 0) > 0;

    private void Begin()
    {
        _hasConsent = true;
        ConfigureMetaCompliance();
        if (!_hasRegisteredCallbacks)
        {
            _hasRegisteredCallbacks = true;
            Network.Started += OnSdkInitialized;
            Network.Noticed += OnNotice;
            InitMuteState();
        }

        Network.IsVerbose = Environment.Current.IsDebugEnabled;
        string units = ServiceLocator.RemoteConfiguration.GetString("InitializeAdUnitIds", "");
        Network.Start(
            _settings!.MediationKey,
            string.Create(CultureInfo.InvariantCulture, $"{ServiceLocator.UserAccountManager.ActiveGameAccount?.GameAccountId}"),
            units.Length == 0 ? null : units.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
        InitAmazonAPS();
        HideMRecAd();
    }

    private void OnSdkInitialized()
    {
        if (!_hasConsent)
        {
            return;
        }

        _isInitialized = true;
        if ((_isExperimentStateReady || ServiceLocator.RemoteConfiguration.HasRemoteConfigLoaded) && _globalSettings is not null)
        {
            OnExperimentsLoadedAndSdkInitialized();
        }

        LoadVideo(_rewarded, GetDefaultRewardedAdId());
        LoadVideo(_interstitial, GetDefaultInterstitialAdId());
        if (MainAdBanner.Instance?.IsVisible == true)
        {
            // The banner was requested before the ad networks had started.
            RenderBannerAd();
        }

        float away = MainGame.GetLastSuspendDuration();
        if (CanShowAppOpenAd(away))
        {
            MainGame.Instance.LoadingScreen?.ShowAdLoadingText();
        }

        ShowAppOpenAdIfReady(away).WrapErrors();
        LogSDKVersion();
        TrackAppOpen();
    }

    private void OnExperimentsLoadedAndSdkInitialized()
    {
        foreach (var platform in _globalSettings!.PlatformSettings.Values)
        {
            platform.OnPlayerExperimentsLoaded();
        }

        if (IsHighCpmInterstitialsExperimentEnabled)
        {
            LoadVideo(_interstitial, GetHighCPMInterstitialAdId());
        }

        if (IsHighCpmRewardedVideosExperimentEnabled)
        {
            LoadVideo(_rewarded, GetHighCPMRewardedAdId());
        }

        if (IsOn("mrec_ads"))
        {
            InitializeMRecAdIfNotInitialized();
        }

        if (IsOn("app_open_ads"))
        {
            LoadAppOpenAd();
        }
    }

    /// <summary>Mutes adverts while the device is muted.</summary>
    private void InitMuteState()
    {
        ServiceLocator.Sound.OnDeviceMuteStateChanged += SetMuted;
        SetMuted(ServiceLocator.Sound.IsDeviceMuted);
    }

    private void SetMuted(bool isMuted) => Network.IsMuted = isMuted;

    private static void LogSDKVersion()
    {
        ServiceLocator.Analytics.SetPlayerProperty("max_sdk_version", Network.Version);
        foreach (var (network, version) in Network.Adapters)
        {
            ServiceLocator.Analytics.SetPlayerProperty("max_adapter_version_" + network, version);
        }
    }

    /// <summary>Logs an error of the ad network. A missing fill is normal, so it is only logged as info.</summary>
    private static void LogMaxError(string description, string adUnitId, AdError? error)
    {
        string text = $"{description} adUnitId: {adUnitId} errorCode: {error?.Code} errorInfo: {error?.Message} adLoadFailureInfo {error?.LoadFailureDetails}";
        if (IsNoFillError(error?.Code ?? 0))
        {
            _log.Info(text);
        }
        else
        {
            _log.Error(text);
        }
    }

    private void OnNotice(AdNotice notice)
    {
        switch (notice.Format)
        {
            case AdFormat.Interstitial:
                OnVideoNotice(_interstitial, notice);
                break;
            case AdFormat.Rewarded:
                OnVideoNotice(_rewarded, notice);
                break;
            case AdFormat.AppOpen:
                OnAppOpenNotice(notice);
                break;
            case AdFormat.Banner:
                OnBannerNotice(notice);
                break;
            case AdFormat.MediumRectangle:
                OnMRecNotice(notice);
                break;
        }
    }
}
