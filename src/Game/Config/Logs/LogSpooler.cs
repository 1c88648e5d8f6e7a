using System.Globalization;
using System.Text;

namespace Studio.Game;

/// <summary>Stores today's log lines in a file on the device. They are used for support requests.</summary>
public static partial class LogSpooler
{
    private const string MaxLogLevelKey = "MaxLogLevel";
    private const string LogDayIndexKey = "LogDayIndex";
    private const int LinesRead = 1000;

    /// <summary>The lowest level that is stored.</summary>
    public static LogLevel MaxLogLevel
    {
        get => (LogLevel)GameApp.Current.Preferences.GetInt(MaxLogLevelKey, (int)LogLevel.Error);
        set => GameApp.Current.Preferences.SetInt(MaxLogLevelKey, (int)value);
    }

    private static RecentLogFile Recent => GameApp.Current.State.Logs.RecentLogs;

    private static string FilePath => Path.Combine(GameApp.Current.DataFolder, "RecentLogs.txt");

    private static DateTime Now => GameApp.Current.Clock.UtcNow;

    /// <summary>Opens the file. The first start of each day clears it.</summary>
    public static void Init()
    {
        int today = Now.DayIndex();
        bool isNewDay = GameApp.Current.Preferences.GetInt(LogDayIndexKey) != today;
        GameApp.Current.Preferences.SetInt(LogDayIndexKey, today);
        if (Recent.Open(FilePath, isNewDay) is { } problem)
        {
            GameApp.Current.Log.Device.Write(LogType.Error, "Failed to setup log spooler " + problem);
        }

        if (isNewDay)
        {
            // Otherwise, if the game crashes during the start, the next start would clear the file again.
            GameApp.Current.Preferences.Save();
        }
    }

    /// <summary>Stores a line of one of the game's loggers.</summary>
    public static void Log(Logger logger, LogLevel level, string message)
    {
        if (level >= MaxLogLevel)
        {
            Recent.Write($"{Now:R} - {level} - {message}\n");
        }
    }

    /// <summary>Stores an error of the device's log.</summary>
    public static void Log(string condition, string stackTrace, LogType type)
    {
        if (type is LogType.Error or LogType.Assert or LogType.Exception)
        {
            Recent.Write($"{Now:R} - {type} - {condition}\n{stackTrace}");
        }
    }

    /// <summary>Returns the latest lines.</summary>
    public static List<string> GrabLogs()
    {
        string tail = ReadTail();
        GameApp.Current.Log.Device.Write(LogType.Error, $"Fetched {tail.Length} from local log file {FilePath}");
        return tail.Length == 0 ? [] : [.. tail.Split('\n')];
    }

    public static void ClearLogs() => Recent.Open(FilePath, isNew: true);

    /// <summary>Returns the name under which today's lines are uploaded.</summary>
    public static string DayName() => Now.ToString("d", CultureInfo.CurrentCulture).Replace('/', '_');

    /// <summary>
    /// Returns the last parts of a file: everything after the separator with the given number, counted from the end. Returns the whole file if it has
    /// fewer separators.
    /// </summary>
    public static string ReadEndTokens(string path, long count, Encoding encoding, string separator)
    {
        if (!File.Exists(path))
        {
            return "";
        }

        ReadOnlySpan<byte> text = File.ReadAllBytes(path);
        byte[] mark = encoding.GetBytes(separator);
        int step = encoding.GetByteCount("\n");
        long found = 0;
        for (int at = text.Length - step; at > 0; at -= step)
        {
            if (text[at..].StartsWith(mark) && ++found == count)
            {
                return encoding.GetString(text[(at + mark.Length)..]);
            }
        }

        return encoding.GetString(text);
    }

    private static string ReadTail() => Recent.Use(path => ReadEndTokens(path, LinesRead, Encoding.UTF8, "\n"));
}
