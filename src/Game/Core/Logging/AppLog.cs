namespace Studio.Game;

/// <summary>Receives the log lines of one game.</summary>
public sealed class AppLog
{
    /// <summary>Lines below this level are dropped before their text is built.</summary>
    public LogLevel Level { get; set; } = LogLevel.On;

    /// <summary>The device's log, which also receives the game's lines.</summary>
    public DeviceLog Device { get; } = new();

    /// <summary>Called with each line that passes the level.</summary>
    public event Action<Logger, LogLevel, string>? Appenders;

    public bool IsOn(LogLevel level) => Appenders is not null && level >= Level;

    internal void Write(Logger logger, LogLevel level, string message)
    {
        if (level >= Level)
        {
            Appenders?.Invoke(logger, level, message);
        }
    }
}
