using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The time line of the player's session, for the players whom the services want to trace. What is added before the player is
/// known waits until then.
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

    /// <summary>The player's own switches have come, and may have changed the mode.</summary>
    public static void OnOverridesLoaded() => Values.IsLogging = GameState.TraceMode > LogModeNone;

    /// <summary>Leaves the next pause of the app out, which the app itself causes.</summary>
    public static void SetSupressSuspend(bool value) => Values.SupressSuspend = value;

    /// <param name="dedupe">Notes it only once.</param>
    /// <param name="dedupeKey">What makes it the same, when that isn't the message.</param>
    public static void Log(string message, bool dedupe = false, string? dedupeKey = null) =>
        Add(message, false, dedupe ? dedupeKey ?? message : null);

    public static void ErrorLog(string message)
    {
        // Else a trace service that is down would get its own failures to trace, without end.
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

    /// <summary>A colour by which people tell players apart; the same for good.</summary>
    private static string ColorOf(long playerId)
    {
        var random = new Random((int)playerId);
        return $"{random.Next(255):X2}{random.Next(255):X2}{random.Next(255):X2}";
    }
}
