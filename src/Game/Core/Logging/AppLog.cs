namespace Studio.Game;

/// <summary>Where one game's log lines go.</summary>
public sealed class AppLog
{
    /// <summary>Lines below it are dropped before their text is built.</summary>
    public LogLevel Level { get; set; } = LogLevel.On;

    /// <summary>The log of the device, where the game's lines go too.</summary>
    public DeviceLog Device { get; } = new();

    /// <summary>Receives each line that passes the level.</summary>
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
