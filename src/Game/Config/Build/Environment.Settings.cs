using System.Globalization;

namespace Studio.Game;

/// <summary>Settings derived from the build, the remote configuration and the developers' overrides.</summary>
public sealed partial class Environment
{
    private bool? _adTestModeOverride;
    private bool? _complianceDebugGeographyTestDevicesEnabledOverride;

    public string EnvironmentName => GameConstants.EnvName;

    public long AppId => GameConstants.AppId;

    public bool IsProduction => Type == EnvironmentType.Production;

    public bool IsDebugEnabled => !IsProduction;

    /// <summary>True if the version is newer than the published one, or if that is unknown. The store may then be reviewing this build.</summary>
    public bool IsReviewableBuild => LatestVersion is null || AppVersion.IsAfter(LatestVersion);

    public bool AdTestMode => _adTestModeOverride ?? !GameConstants.IsReleaseBuild;

    public bool DoSimulatedAds => _adTestModeOverride ?? !IsProduction;

    public bool ComplianceDebugGeographyTestDevicesEnabled => _complianceDebugGeographyTestDevicesEnabledOverride ?? !IsProduction;

    public bool AdjustSandboxMode => !GameConstants.IsReleaseBuild;

    public bool FTUEDebugEnabled => !GameConstants.IsReleaseBuild;

    public string AdjustToken => GameConstants.AdjustAndroidKey;

    /// <summary>The game restarts after being paused for longer than this.</summary>
    public int SuspendReloadSeconds => RemoteInt("suspend_reload_seconds", GameConstants.DefaultSuspendReloadSeconds);

    public int RateAppVersion => RemoteInt("rate_app_version", GameConstants.DefaultAppReviewVersion);

    public bool DoLocalImageVerification => ServiceLocator.RemoteConfiguration.GetBool("do_local_image_verification", false);

    public string MainPlayerStateBlobName => string.Create(CultureInfo.InvariantCulture, $"PlayerState-{GameConstants.GameDataVersion}");

    public IReadOnlyList<string> SaveStateBlobNames => [MainPlayerStateBlobName];

    /// <summary>Whether the local save stores the record as encrypted JSON.</summary>
    public bool SaveAsJSON => true;

    public string NextTurnSessionId => GameApp.Current.Settings.NextTurnSessionId;

    public string XCodeBuildVersion => GameApp.Current.Settings.XCodeBuildVersion;

    public List<string> FacebookTokenPermissions => ["public_profile", "user_friends", "email"];

    public bool AutoConfirmSocialNetworkConflict => true;

    public bool ShowSplashPage => true;

    public bool DoAppReview => true;

    public bool DoSoftAppReview => false;

    public bool PromptAppReview => false;

    public bool Prompt => false;

    public static string LevelDataSet => "RevisedSet";

    /// <summary>The root address of the published content. HTTPS is used if the address has no scheme.</summary>
    public string ContentAddress => Configuration!.CdnUrl is var host && host.Contains("://", StringComparison.Ordinal) ? host : "https://" + host;

    public string AssetBasePath => ContentAddress + "/Assets";

    /// <summary>The address of this build's content files, with a trailing slash.</summary>
    public string AssetPath => $"{AssetBasePath}/{EnvironmentName}/{Platform}/";

    /// <summary>Also toggles simulated adverts.</summary>
    public void ToggleAdTestModeOverride() => _adTestModeOverride = !AdTestMode;

    public void ToggleComplianceDebugGeographyTestDevicesEnabledOverride() =>
        _complianceDebugGeographyTestDevicesEnabledOverride = !ComplianceDebugGeographyTestDevicesEnabled;

    private static int RemoteInt(string name, int defaultValue) =>
        ServiceLocator.RemoteConfiguration.GetInt(name, defaultValue);
}
