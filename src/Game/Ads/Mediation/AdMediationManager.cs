using System.Globalization;

namespace Studio.Game;

/// <summary>
/// Gets adverts for the game and shows them. It sells nothing without the player's consent, keeps the next advert loaded, and tells whoever
/// asks for one how its showing went.
/// </summary>
public sealed partial class AdMediationManager
{
    private static readonly Logger _log = Logger.For<AdMediationManager>();

    private AdSettings? _globalSettings;
    private PlatformAdSettings? _settings;
    private bool _hasRegisteredCallbacks;

    /// <summary>The player has agreed to adverts, so the networks may be asked for some.</summary>
    private bool _hasConsent;
    private bool _isInitialized;
    private bool _isExperimentStateReady;
    private bool _debugDisableHighCpmRewardedAd;

    /// <summary>What the player's quality as a viewer tells networks.</summary>
    public string[] MaxTargettingKeywords
    {
        get
        {
            int score = GameState.Player.IttQualityScore;
            string level = score < 40 ? "low" : score < 70 ? "medium" : "high";
            return [$"user_quality:{level}", $"user_quality_rating:{score}"];
        }
    }

    /// <summary>Developers see by it how the game does without adverts that pay well.</summary>
    public bool DebugDisableHighCpmRewardedAd
    {
        get => !GameConstants.IsReleaseBuild && _debugDisableHighCpmRewardedAd;
        set => _debugDisableHighCpmRewardedAd = value;
    }

    private static IAdNetwork Network => GameApp.Current.AdNetwork;

    private static Player Player => GameState.Player;

    /// <summary>Reads the settings and, once the player has agreed to adverts, starts the networks. False when the game can't go on.</summary>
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

    /// <summary>The player has agreed to adverts, or doesn't want them any more: either holds at once.</summary>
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

    /// <summary>The player's experiments have come, which choose among adverts.</summary>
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
            // It has waited for the networks.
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

    /// <summary>Adverts are silent where the device is.</summary>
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

    /// <summary>Logs an error of the network. That nobody wants to buy a showing is none.</summary>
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
