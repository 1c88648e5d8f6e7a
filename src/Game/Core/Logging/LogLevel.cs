namespace Studio.Game;

/// <summary>How grave a log line is. <see cref="On"/> and <see cref="Off"/> are limits only: everything and nothing.</summary>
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
