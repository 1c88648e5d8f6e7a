namespace Studio.Game;

// Lets developers connect the game to another social service.
public sealed partial class SocialManager
{
    private const string LocalHostKey = "social_manager_localhost";
    private const string UseLocalKey = "social_manager_uselocal";

    /// <summary>The host and port of that service.</summary>
    public static string LocalHost
    {
        get => GameApp.Current.Preferences.GetString(LocalHostKey, "127.0.0.1:19000");
        set => GameApp.Current.Preferences.SetString(LocalHostKey, value.Trim());
    }

    public static bool UseLocalSocial
    {
        get => !GameConstants.IsReleaseBuild && GameApp.Current.Preferences.GetInt(UseLocalKey) == 1;
        set => GameApp.Current.Preferences.SetInt(UseLocalKey, value ? 1 : 0);
    }

    /// <summary>Returns null if the game uses its normal service.</summary>
    private static string? FindLocalService() =>
        !UseLocalSocial ? null : LocalHost.Contains("://", StringComparison.Ordinal) ? LocalHost : "http://" + LocalHost;
}
