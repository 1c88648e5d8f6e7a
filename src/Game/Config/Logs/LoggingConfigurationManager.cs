namespace Studio.Game;

/// <summary>Decides which log lines are written, and which of them leave the device.</summary>
public static class LoggingConfigurationManager
{
    /// <summary>What fails every frame must not fill the trace.</summary>
    private const int MaxTraceException = 5;

    private static LogState Values => GameApp.Current.State.Logs;

    /// <summary>Lets everything through until the environment is known.</summary>
    public static void EarlyConfigure()
    {
        Values.SamplerRates.Clear();
        Values.BaseSampleRate = 100;
        GameApp.Current.Log.Level = LogLevel.On;
        if (!Values.HasConfiguredMainGameAppender)
        {
            Values.HasConfiguredMainGameAppender = true;
            GameApp.Current.Log.Appenders += WriteLogLine;
        }
    }

    public static void ConfigureLogging()
    {
        var log = GameApp.Current.Log;
        log.Level = Environment.Current.MinLogLevel;
        log.Device.CapturesStackTraces = true;
        if (Values.RemoteAppender is null)
        {
            Values.RemoteAppender = new RemoteLogAppender();
            Values.RemoteAppender.Init();
            if (GameApp.Current.Engine is { } engine)
            {
                // Its lines may come from any thread.
                engine.Log.Written += (severity, text, error) => engine.Context.Post(_ => WriteEngineLine(severity, text, error), null);
            }
        }
    }

    /// <summary>For each logger, the percentage of players who send its lines.</summary>
    public static int GetSampleRate(string logger) => Values.SamplerRates.GetValueOrDefault(logger, Values.BaseSampleRate);

    public static void LoadInstrumentationSettings(Dictionary<string, object?> settings)
    {
        Values.UnstructuredSampleRate = settings.SafeGetInt("UnstructuredSampleRate", 100);
        Values.BaseSampleRate = settings.SafeGetInt("BaseSampleRate", 100);
        foreach (var sampler in (settings.SafeGetList("Samplers") ?? []).OfType<Dictionary<string, object?>>())
        {
            if (sampler.SafeGetString("Logger") is { Length: > 0 } logger && sampler.SafeGetInt("Rate", -1) is >= 0 and var rate)
            {
                Values.SamplerRates[logger] = rate;
            }
        }
    }

    /// <summary>The main loop calls it every frame.</summary>
    public static void Update() => Values.RemoteAppender?.Update();

    /// <summary>Whether this player's lines stay on the device at such a rate. Without a player all are sent.</summary>
    public static bool IsSampledOut(int rate) =>
        rate <= 99 && Environment.Current?.UnsampleLogs != true && GameState.Player is { } player && rate < player.Id % 100;

    private static void WriteEngineLine(int severity, string text, Exception? error)
    {
        var type = error is not null ? LogType.Exception : severity switch { 0 => LogType.Log, 1 => LogType.Warning, _ => LogType.Error };
        GameApp.Current.Log.Device.Write(type, error is null ? text : $"{text}: {error.Message}", error is null ? "" : $"{error.StackTrace}\n");
        if (error is not null && Values.TracedExceptions < MaxTraceException)
        {
            Values.TracedExceptions++;
            Trace.Log($"Uncaught exception {text} {error}");
        }
    }

    /// <summary>Takes each line of the game's loggers to the recent-log file, the device's log and, when asked for, the trace service.</summary>
    private static void WriteLogLine(Logger logger, LogLevel level, string message)
    {
        LogSpooler.Log(logger, level, message);
        if (IsSampledOut(GetSampleRate(logger.Name)))
        {
            return;
        }

        string line = $"{RemoteLogAppender.StructuredPrefix}{logger.Name}] {message}";
        GameApp.Current.Log.Device.Write(level > LogLevel.Warn ? LogType.Error : level == LogLevel.Warn ? LogType.Warning : LogType.Log, line);
        if (Environment.Current?.LogToTraceService == true)
        {
            Trace.ErrorLog(line);
        }
    }
}
