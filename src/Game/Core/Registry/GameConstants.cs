namespace Studio.Game;

/// <summary>Values that never change while the game runs: its identity in the services, defaults, and the settings of this build.</summary>
public static class GameConstants
{
    public const bool CompressSocialCalls = true;

    /// <summary>Part of the names of the local save folder and the cloud copy. Changing it makes all players start from scratch.</summary>
    public const int GameDataVersion = 11;

    public const int ConfirmEmailTemplateId = 1;
    public const string MainSubscriptionGroupId = "RazIzidezerorud";
    public const int DefaultAppReviewVersion = 3;
    public const int DefaultSuspendReloadSeconds = 900;
    public const int MaxChatMessageLen = 750;
    public const int AppId = 107;
    public const int ProductId = 40;
    public const string AppDisplayName = "Zomper";
    public const string AppName = "zomper";
    public const string CompanyName = "PelloMar";
    public const int CompanyID = 1;
    public const bool LoadETFromZipInEditor = false;

    /// <summary>Whether adverts are enabled at all. The reply of the service discovery may turn them off.</summary>
    public static bool AreAdsEnabled { get => GameApp.Current.State.AreAdsEnabled; set => GameApp.Current.State.AreAdsEnabled = value; }

    public static string EnvName => Settings.EnvName;

    public static bool IsReleaseBuild => Settings.IsReleaseBuild;

    public static bool IsSimulatorBuild => Settings.IsSimulatorBuild;

    public static bool SocialOffline => Settings.SocialOffline;

    public static string AndroidAppUrl => Settings.AndroidAppUrl;

    public static string IOSAppUrl => Settings.IOSAppUrl;

    public static string CompanyWebsiteUrl => Settings.CompanyWebsiteUrl;

    /// <summary>
    /// The page that links shared by players lead to. It must be reachable by friends, so the company's website is used if the services run inside
    /// the game.
    /// </summary>
    public static string AppPageUrl => $"{(GameApp.Current.HasOwnServices ? CompanyWebsiteUrl : Settings.ServiceAddress)}/App/{AppId}";

    public static string ForumUrl => Settings.ForumUrl;

    /// <summary>The address from the services if they send one, otherwise the one in the build settings.</summary>
    public static string SupportEmail => GameState.ProductConfiguration?.AppDetails?.SupportEmail is { Length: > 0 } address ? address : Settings.SupportEmail;

    public static string AndroidBundleName => Settings.BundleName;

    public static string IOSBundleName => Settings.BundleName;

    public static string AmplitudeApiKey => Settings.AmplitudeApiKey;

    public static string AdjustAndroidKey => Settings.AdjustAndroidKey;

    public static string AdjustIOSKey => Settings.AdjustIOSKey;

    public static string FacebookAppID => Settings.FacebookAppID;

    public static string FacebookClientToken => Settings.FacebookClientToken;

    public static string AndroidGoogleClientId => Settings.AndroidGoogleClientId;

    public static string IOSGoogleClientId => Settings.IOSGoogleClientId;

    public static string IOSGoogleClientReversed => Settings.IOSGoogleClientReversed;

    /// <summary>Returns the address of one of the company's services, for example "Discover".</summary>
    public static string ServiceUrl(string service) => StringUtils.UriCombine(Settings.ServiceAddress, service);

    private static BuildSettings Settings => GameApp.Current.Settings;
}
