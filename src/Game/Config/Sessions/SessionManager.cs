namespace Studio.Game;

/// <summary>Measures the playing time and adds it to the player's record about once a minute.</summary>
public static class SessionManager
{
    private const double BankSeconds = 60;

    public static float RealtimeSinceSession => (float)(Now - Values.LastStartTime);

    private static SessionClock Values => GameApp.Current.Services.Own<SessionClock>();

    private static double Now => GameApp.Current.Clock.RealTime;

    public static void Init() => Values.LastFlushTime = SessionClock.Never;

    /// <summary>Starts counting, if a player is loaded.</summary>
    public static void StartSession()
    {
        if (GameState.Player is null)
        {
            return;
        }

        Values.IsSuspended = false;
        Values.LastFlushTime = Values.LastStartTime = Now;
        StartSessionCommand.Create().Enqueue().WrapErrors();
    }

    public static void OnResume() => StartSession();

    public static void OnSuspend()
    {
        BankSession();
        Values.IsSuspended = true;
    }

    /// <summary>Stops counting. The time since the last save of the session is dropped.</summary>
    public static void OnRestart()
    {
        Values.LastFlushTime = SessionClock.Never;
        Values.IsSuspended = true;
    }

    public static void BankSession()
    {
        if (GameState.Player is not null && !Values.IsSuspended)
        {
            Values.LastFlushTime = Now;
            BankSessionTimeCommand.Create().Enqueue().WrapErrors();
        }
    }

    /// <summary>Called by the main loop every frame.</summary>
    public static void Update()
    {
        if (Now - Values.LastFlushTime > BankSeconds)
        {
            BankSession();
        }
    }

    /// <summary>Returns the time since the session was last added to the player's record, or zero without a session.</summary>
    public static TimeSpan SessionDuration()
    {
        var start = GameState.Player?.SessionTime?.ToDateTime();
        var duration = GameTime.Now - start;
        return duration > TimeSpan.Zero ? duration.Value : TimeSpan.Zero;
    }
}
