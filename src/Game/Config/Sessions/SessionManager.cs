namespace Studio.Game;

/// <summary>Measures how long the player plays, and adds it to the player's record about once a minute.</summary>
public static class SessionManager
{
    private const double BankSeconds = 60;

    public static float RealtimeSinceSession => (float)(Now - Values.LastStartTime);

    private static SessionClock Values => GameApp.Current.Services.Own<SessionClock>();

    private static double Now => GameApp.Current.Clock.RealTime;

    public static void Init() => Values.LastFlushTime = SessionClock.Never;

    /// <summary>Starts to count, once a player is loaded.</summary>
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

    /// <summary>Stops to count without adding what has not been added yet.</summary>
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

    /// <summary>The main loop calls it every frame.</summary>
    public static void Update()
    {
        if (Now - Values.LastFlushTime > BankSeconds)
        {
            BankSession();
        }
    }

    /// <summary>The time since the session last was added to the player's record; zero without a session.</summary>
    public static TimeSpan SessionDuration()
    {
        var start = GameState.Player?.SessionTime?.ToDateTime();
        var duration = GameTime.Now - start;
        return duration > TimeSpan.Zero ? duration.Value : TimeSpan.Zero;
    }
}
