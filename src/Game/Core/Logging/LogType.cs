namespace Studio.Game;

/// <summary>The kinds of lines in a device's log.</summary>
public enum LogType
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
}
