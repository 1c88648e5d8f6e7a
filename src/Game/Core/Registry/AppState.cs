using Studio.Services.Discovery;

namespace Studio.Game;

/// <summary>The values behind <see cref="GameState"/>, one set per game.</summary>
public sealed partial class AppState
{
    public Player? Player { get; set; }

    public int TraceMode { get; set; }

    public GeoIpInformation? GeoIp { get; set; }

    public bool IsBeginningAd { get; set; }

    public int BotMatchesActivatedThisSession { get; set; }

    public WriteBehaviour DefaultWriteBehaviour { get; set; } = WriteBehaviour.Normal;

    public bool AreAdsEnabled { get; set; } = true;

    public Thread MainThread { get; } = Thread.CurrentThread;

    public DateTime ApplicationStartTime { get; set; }

    public string SessionId { get; set; } = "";

    public string RawAdConfiguration { get; set; } = "";

    public string RawAdPlatformConfiguration { get; set; } = "";

    public string RawInstrumentationConfiguration { get; set; } = "";

    /// <summary>True until the first load since the program started begins.</summary>
    public bool IsInitialAppLoad { get; set; } = true;

    public bool IsRestarting { get; set; }

    public string ResetPasswordToken { get; set; } = "";

    public string ResetPasswordHash { get; set; } = "";

    public bool GoToResetPassword { get; set; }

    public bool GoToSignIn { get; set; }

    /// <summary>How long the game was paused the last time, in seconds.</summary>
    public double LastSuspendDuration { get; set; } = float.MinValue;

    public bool LoadComplete { get; set; }
}
