using System.Diagnostics;
using System.Text;

namespace Studio.Game;

/// <summary>The log of the device, in which the game's own lines stand beside those of whatever else runs in the app.</summary>
public sealed class DeviceLog
{
    /// <summary>Receives each line with the stack that wrote it, on the thread that wrote it.</summary>
    public event Action<string, string, LogType>? LogMessageReceived;

    /// <summary>Notes who wrote a line that tells of trouble.</summary>
    public bool CapturesStackTraces { get; set; }

    /// <param name="type">What kind of line it is.</param>
    /// <param name="stackTrace">Where it comes from, when the writer knows.</param>
    public void Write(LogType type, string condition, string? stackTrace = null) =>
        LogMessageReceived?.Invoke(condition, stackTrace ?? (CapturesStackTraces && type != LogType.Log ? OwnFrames() : ""), type);

    /// <summary>The calls of this app's own code, since those of libraries and of the logging only fill the log.</summary>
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
