/*
 * Collects lines from the device's log in a queue and posts them to the log service, one request
 * per line. Init subscribes HandleLog, which filters and samples each line before queueing it.
 * Update must be called regularly, since it starts the batches; FlushNow takes over the whole
 * queue and sends it in order. The lock guards adding to the queue and swapping it, while
 * _isFlushing keeps two batches from overlapping.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>
/// Sends the warnings and errors of the device's log to the log service, in batches every few seconds. Failed requests aren't repeated, so that
/// logging never slows down the game.
/// </summary>
public sealed class RemoteLogAppender
{
    /// <summary>The prefix of lines that were written by the game's loggers.</summary>
    public const string StructuredPrefix = "-[";

    private const float FlushRateSeconds = 5;
    /// <summary>
    /// Limits the message and the stack trace separately.
    /// </summary>
    private const int MaxLength = 5000;
    private readonly Lock _lock = new();
    private List<Line> _queue = [];
    private bool _isFlushing;
    private double _lastFlushTime;

    /// <summary>
    /// Must run once per instance, because a second subscription would queue each line twice.
    /// </summary>
    public void Init() => GameApp.Current.Log.Device.LogMessageReceived += HandleLog;

    /// <summary>Sends the queued lines if the last batch was long enough ago.</summary>
    public void Update()
    {
        double now = GameApp.Current.Clock.RealTime;
        // The interval counts from the start of the last batch. With a batch started at 10.0,
        // nothing is sent at 15.0, but a later frame at 15.1 sends.
        if (_queue.Count > 0 && !_isFlushing && now - _lastFlushTime > FlushRateSeconds)
        {
            _lastFlushTime = now;
            FlushNow().WrapErrors();
        }
    }

    public async Task FlushNow()
    {
        if (_isFlushing)
        {
            return;
        }

        _isFlushing = true;
        try
        {
            List<Line> batch;
            // Swapping in a new list keeps the lock short and lets HandleLog queue lines during
            // the awaits below; those go into the next batch.
            lock (_lock)
            {
                (batch, _queue) = (_queue, []);
            }

            foreach (var line in batch)
            {
                await Send(line);
            }
        }
        finally
        {
            // Reset even if sending throws, since otherwise no later batch would start.
            _isFlushing = false;
        }
    }

    private void HandleLog(string condition, string stackTrace, LogType type)
    {
        // Plain information lines and texts shorter than two characters are dropped here.
        if (type == LogType.Log || condition.Length < 2)
        {
            return;
        }

        var environment = Environment.Current;
        if (environment?.UnsampleLogs == true)
        {
            // With sampling switched off, the line is stored for support and goes on to the queue
            // whatever the rates are.
            LogSpooler.Log(condition, stackTrace, type);
        }
        else if (!condition.StartsWith(StructuredPrefix, StringComparison.Ordinal) && GameState.Player is not null)
        {
            // Lines with the prefix skip this branch because WriteLogLine has already stored and
            // sampled them. Storing comes before sampling, so the local file also gets errors of
            // players who send nothing.
            LogSpooler.Log(condition, stackTrace, type);
            // A rate of 25 drops the line for player 1030, as 25 < 30, but keeps it for player
            // 1025.
            if (LoggingConfigurationManager.IsSampledOut(GameApp.Current.State.Logs.UnstructuredSampleRate))
            {
                return;
            }
        }

        if (environment?.LogToTraceService == true)
        {
            Trace.ErrorLog($"{type} {condition}\n{stackTrace}");
        }

        lock (_lock)
        {
            _queue.Add(new Line(condition, stackTrace, type));
        }
    }

    private static async Task Send(Line line)
    {
        using var form = new FormUrlEncodedContent(Fields(line));
        // The body is passed as bare bytes, which don't carry the form's own content type, so the
        // header is given explicitly. The answer isn't checked.
        await ServiceLocator.Requests.Post(
            GameConstants.ServiceUrl(GameApp.Current.Settings.LogServicePath) + "/",
            await form.ReadAsByteArrayAsync(),
            headers: [new("Content-Type", "application/x-www-form-urlencoded")]);
    }

    /// <summary>
    /// Evaluated when the form is built, so the player, locale and location are those at sending
    /// time, not at logging time.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, string>> Fields(Line line)
    {
        yield return new("LEVEL", line.Type.ToString());
        yield return new("Message", StringUtils.TruncateString(line.Condition, MaxLength, "..."));
        yield return new("Stack_Trace", StringUtils.TruncateStringMiddle(line.StackTrace, MaxLength, "...TRUNCATED..."));
        yield return new("Device_Model", GameApp.Current.Device.Model);
        if (Environment.Current is { } environment)
        {
            yield return new("AppId", environment.AppId.ToString(CultureInfo.InvariantCulture));
            yield return new("Application_Environment", GameConstants.EnvName);
            yield return new("Device_Platform", environment.Platform);
            yield return new("Application_Version", environment.AppVersion.ToVersionString());
            if (ServiceLocator.Manifest.LoadedVersion is { } manifest)
            {
                yield return new("Manifest_Version", manifest.ToVersionString());
            }

            if (ServiceLocator.GlobalEntityTemplateManager.LoadedVersion is { } content)
            {
                yield return new("Content_Version", content.ToVersionString());
            }

            // Falls back to the account's ID while no player is loaded, and leaves the field out
            // if there is neither.
            if ((GameState.Player?.Id ?? GameState.GameAccount?.GameAccountId) is { } player)
            {
                yield return new("Player_Id", player.ToString(CultureInfo.InvariantCulture));
            }

            yield return new("Locale", ServiceLocator.Preferences.Locale);
        }

        if (GameState.GeoIp is { } place)
        {
            yield return new("IP", place.Ip);
            yield return new("Country", place.Country);
            yield return new("City", place.City);
        }

        yield return new("Device_IDFA", GameApp.Current.Device.UniqueIdentifier);
    }

    private sealed record Line(string Condition, string StackTrace, LogType Type);
}
