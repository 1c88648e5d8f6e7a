using System.Diagnostics;
using System.Text;

namespace Studio.Game;

/// <summary>The log of the device. It contains the game's own lines and those of other code in the app.</summary>
public sealed class DeviceLog
{
    /// <summary>Called with each line and its stack trace, on the thread that wrote the line.</summary>
    public event Action<string, string, LogType>? LogMessageReceived;

    /// <summary>Whether to add a stack trace to warnings and errors.</summary>
    public bool CapturesStackTraces { get; set; }

    /// <param name="type">The kind of the line.</param>
    /// <param name="stackTrace">The stack trace, if the caller has one.</param>
    public void Write(LogType type, string condition, string? stackTrace = null) =>
        LogMessageReceived?.Invoke(condition, stackTrace ?? (CapturesStackTraces && type != LogType.Log ? OwnFrames() : ""), type);

    /// <summary>Returns the stack frames of this app's own code. Those of libraries and of the logging would only fill the log.</summary>
    private static string OwnFrames()
    {
        var text = new StringBuilder();
        foreach (var frame in new StackTrace(2, fNeedFileInfo: false).GetFrames())
        {
            if (frame.GetMethod() is { DeclaringType: { FullName: { } type } owner } method
                && type.StartsWith("Studio.", StringComparison.Ordinal)
                && owner != typeof(Logger) && owner != typeof(AppLog) && owner != typeof(LoggingConfigurationManager))
            {
                text.Append(type).Append('.').Append(method.Name).Append('\n');
            }
        }

        return text.ToString();
    }
}
