namespace Studio.Game;

/// <summary>The kinds of lines in the device's log.</summary>
public enum LogType
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
}
