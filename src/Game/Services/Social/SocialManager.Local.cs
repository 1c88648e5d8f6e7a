namespace Studio.Game;

// Developers can have the game talk to another social service than its own.
public sealed partial class SocialManager
{
    private const string LocalHostKey = "social_manager_localhost";
    private const string UseLocalKey = "social_manager_uselocal";

    /// <summary>Where it answers, with its port.</summary>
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

    /// <summary>Null for the game's own service.</summary>
    private static string? FindLocalService() =>
        !UseLocalSocial ? null : LocalHost.Contains("://", StringComparison.Ordinal) ? LocalHost : "http://" + LocalHost;
}
