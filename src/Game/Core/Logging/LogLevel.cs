namespace Studio.Game;

/// <summary>The severity of a log line. <see cref="On"/> and <see cref="Off"/> are only used as limits, to log everything or nothing.</summary>
public enum LogLevel
{
    On,
    Trace,
    Debug,
    Info,
    Warn,
    Error,
    Fatal,
    Off,
}
