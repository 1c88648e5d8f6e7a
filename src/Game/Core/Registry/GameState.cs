using System.Collections.Frozen;
using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>What the whole of the current game shares beside its managers: the player, the session and a few flags.</summary>
public static partial class GameState
{
    private static readonly FrozenSet<string> _ukOrEUIso = FrozenSet.Create(
        "UK", "GB", "AT", "BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR", "DE", "GR", "HU",
        "IE", "IT", "LV", "LT", "LU", "MT", "NL", "PL", "PT", "RO", "SK", "SI", "ES", "SE");

    /// <summary>The player's record; null until it is loaded.</summary>
    public static Player Player { get => Values.Player!; set => Values.Player = value; }

    public static int TraceMode { get => Values.TraceMode; set => Values.TraceMode = value; }

    /// <summary>Where the player's address is; null until the discovery reply tells it.</summary>
    public static GeoIpInformation? GeoIp { get => Values.GeoIp; set => Values.GeoIp = value; }

    /// <summary>An advert is opening, so a pause of the app is not the player leaving.</summary>
    public static bool IsBeginningAd { get => Values.IsBeginningAd; set => Values.IsBeginningAd = value; }

    public static int BotMatchesActivatedThisSession
    {
        get => Values.BotMatchesActivatedThisSession;
        set => Values.BotMatchesActivatedThisSession = value;
    }

    public static DateTime ApplicationStartTime { get => Values.ApplicationStartTime; set => Values.ApplicationStartTime = value; }

    public static string SessionId { get => Values.SessionId; set => Values.SessionId = value; }

    public static string RawAdConfiguration { get => Values.RawAdConfiguration; set => Values.RawAdConfiguration = value; }

    public static string RawAdPlatformConfiguration
    {
        get => Values.RawAdPlatformConfiguration;
        set => Values.RawAdPlatformConfiguration = value;
    }

    public static string RawInstrumentationConfiguration
    {
        get => Values.RawInstrumentationConfiguration;
        set => Values.RawInstrumentationConfiguration = value;
    }

    public static bool IsInitialAppLoad { get => Values.IsInitialAppLoad; set => Values.IsInitialAppLoad = value; }

    public static bool IsRestarting { get => Values.IsRestarting; set => Values.IsRestarting = value; }

    public static string ResetPasswordToken { get => Values.ResetPasswordToken; set => Values.ResetPasswordToken = value; }

    public static string ResetPasswordHash { get => Values.ResetPasswordHash; set => Values.ResetPasswordHash = value; }

    /// <summary>A password-reset link came before the load was complete; the main scene opens its screen.</summary>
    public static bool GoToResetPassword { get => Values.GoToResetPassword; set => Values.GoToResetPassword = value; }

    /// <summary>The account that was open here asks for its new password; the main scene opens the form.</summary>
    public static bool GoToSignIn { get => Values.GoToSignIn; set => Values.GoToSignIn = value; }

    /// <summary>The load has ended, well or not.</summary>
    public static bool LoadComplete { get => Values.LoadComplete; set => Values.LoadComplete = value; }

    /// <summary>The difficulty that the player chose last, kept on the device.</summary>
    public static string CurrentGameDifficulty
    {
        get => GameApp.Current.Preferences.GetString("LastGameDifficulty");
        set => GameApp.Current.Preferences.SetString("LastGameDifficulty", value);
    }

    public static bool IsEUorUK => GeoIp is { CountryIso: { Length: > 0 } code } && _ukOrEUIso.Contains(code);

    public static bool IsUSA => string.Equals(GeoIp?.CountryIso, "US", StringComparison.OrdinalIgnoreCase);

    public static bool IsMainThread => Thread.CurrentThread == Values.MainThread;

    private static AppState Values => GameApp.Current.State;
}
