namespace Studio.Game;

/// <summary>Decides which log lines are written, and which of them are sent to the services.</summary>
public static class LoggingConfigurationManager
{
    /// <summary>Limits the trace entries for exceptions, since an error can occur in every frame.</summary>
    private const int MaxTraceException = 5;

    private static LogState Values => GameApp.Current.State.Logs;

    /// <summary>Logs everything until the environment is known.</summary>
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
                // The engine may log from any thread.
                engine.Log.Written += (severity, text, error) => engine.Context.Post(_ => WriteEngineLine(severity, text, error), null);
            }
        }
    }

    /// <summary>Returns the percentage of players who send the lines of a logger.</summary>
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

    /// <summary>Called by the main loop every frame.</summary>
    public static void Update() => Values.RemoteAppender?.Update();

    /// <summary>Returns true if this player isn't among the percentage who send their lines. Without a player, all lines are sent.</summary>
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

    /// <summary>Writes a line of the game's loggers to the recent-log file, to the device's log and, if enabled, to the trace service.</summary>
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
