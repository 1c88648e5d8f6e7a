using System.Collections.Frozen;
using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>State of the current game that isn't part of a manager: the player, the session and a few flags.</summary>
public static partial class GameState
{
    private static readonly FrozenSet<string> _ukOrEUIso = FrozenSet.Create(
        "UK", "GB", "AT", "BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR", "DE", "GR", "HU",
        "IE", "IT", "LV", "LT", "LU", "MT", "NL", "PL", "PT", "RO", "SK", "SI", "ES", "SE");

    /// <summary>The player's record; null until it is loaded.</summary>
    public static Player Player { get => Values.Player!; set => Values.Player = value; }

    public static int TraceMode { get => Values.TraceMode; set => Values.TraceMode = value; }

    /// <summary>The location of the player's IP address. Null until the reply of the service discovery arrives.</summary>
    public static GeoIpInformation? GeoIp { get => Values.GeoIp; set => Values.GeoIp = value; }

    /// <summary>True while an advert is opening. A pause of the app then doesn't mean that the player is leaving.</summary>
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

    /// <summary>True if a password-reset link arrived before loading was complete. The main scene then opens the reset screen.</summary>
    public static bool GoToResetPassword { get => Values.GoToResetPassword; set => Values.GoToResetPassword = value; }

    /// <summary>True if the player was signed out and needs to enter the new password. The main scene then opens the sign-in form.</summary>
    public static bool GoToSignIn { get => Values.GoToSignIn; set => Values.GoToSignIn = value; }

    /// <summary>True if loading has ended, successfully or not.</summary>
    public static bool LoadComplete { get => Values.LoadComplete; set => Values.LoadComplete = value; }

    /// <summary>The difficulty that the player chose last. Stored on the device.</summary>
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
