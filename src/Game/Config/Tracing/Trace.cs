using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Records a timeline of the session for players whom the services want to trace. Entries added before the player is known are queued.
/// </summary>
public static partial class Trace
{
    public const int LogModeNone = 0;
    public const int LogModeFirstSessionOnly = 1;
    public const int LogModeAlways = 2;

    private static TraceState Values => GameApp.Current.State.Trace;

    private static double Now => GameApp.Current.Clock.RealTime;

    public static void Init()
    {
        TakeQueue();
        if (GameApp.Current.Engine is not null)
        {
            new SceneObject("Tracer").AddComponent<Tracer>();
        }
    }

    public static void Configure(long appId, long playerId, string appVersion, int logMode, string? metadata)
    {
        (Values.AppId, Values.PlayerId, Values.AppVersion) = (appId, playerId, appVersion);
        Values.ColorId = ColorOf(playerId);
        Values.IsLogging = logMode > LogModeNone;
        Values.HasConfigured = true;
        if (logMode == LogModeFirstSessionOnly)
        {
            string key = "Trace" + playerId.ToString(CultureInfo.InvariantCulture);
            Values.IsLogging = GameApp.Current.Preferences.GetInt(key, -1) < 1;
            GameApp.Current.Preferences.SetInt(key, 1);
        }
    }

    /// <summary>Applies the trace mode, which the settings for this player may have changed.</summary>
    public static void OnOverridesLoaded() => Values.IsLogging = GameState.TraceMode > LogModeNone;

    /// <summary>Ignores the next pause of the app, because the app itself causes it.</summary>
    public static void SetSupressSuspend(bool value) => Values.SupressSuspend = value;

    /// <param name="dedupe">Records the message only once.</param>
    /// <param name="dedupeKey">The key for detecting duplicates. The message if null.</param>
    public static void Log(string message, bool dedupe = false, string? dedupeKey = null) =>
        Add(message, false, dedupe ? dedupeKey ?? message : null);

    public static void ErrorLog(string message)
    {
        // Otherwise, if the trace service is down, its own failures would be traced endlessly.
        if (!message.Contains(TraceUrl, StringComparison.Ordinal))
        {
            Add(message, true, null);
        }
    }

    public static void PauseStatusChanged(bool paused)
    {
        if (paused)
        {
            if (Values.SupressSuspend)
            {
                Values.IgnoreNextResume = true;
                return;
            }

            Values.SuspendStart = Now;
            Log(GameState.IsBeginningAd ? "Ad Starting" : "Application Suspended");
            FlushImmediate();
            return;
        }

        if (Values.IgnoreNextResume)
        {
            Values.IgnoreNextResume = false;
            return;
        }

        const double LongestPause = 600;
        double seconds = Now - Values.SuspendStart;
        if (seconds > LongestPause)
        {
            Values.IsLogging = false;
        }
        else if (GameState.IsBeginningAd)
        {
            GameState.IsBeginningAd = false;
            Log("Ad Finished ");
        }
        else
        {
            Log(string.Create(CultureInfo.InvariantCulture, $"Application Resumed After Being Paused - {seconds:F1}s"));
        }
    }

    public static void HandleApplicationQuit()
    {
        Log("Application Exit");
        FlushImmediate();
    }

    private static void Add(string message, bool isError, string? key)
    {
        var values = Values;
        if (values is { HasConfigured: true, IsLogging: false })
        {
            return;
        }

        lock (values.QueueLock)
        {
            if (key is null || values.Seen.Add(key))
            {
                values.Queue.Add(new TraceEntry(Now, message, isError));
            }
        }
    }

    private static List<TraceEntry> TakeQueue()
    {
        lock (Values.QueueLock)
        {
            var taken = Values.Queue;
            Values.Queue = [];
            return taken;
        }
    }

    /// <summary>Returns a colour that makes a player easy to recognize. It is always the same for a player.</summary>
    private static string ColorOf(long playerId)
    {
        var random = new Random((int)playerId);
        return $"{random.Next(255):X2}{random.Next(255):X2}{random.Next(255):X2}";
    }
}
