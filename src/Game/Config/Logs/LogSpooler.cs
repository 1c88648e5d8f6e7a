using System.Globalization;
using System.Text;

namespace Studio.Game;

/// <summary>Keeps today's log lines in a file on the device, for the player's requests to support.</summary>
public static partial class LogSpooler
{
    private const string MaxLogLevelKey = "MaxLogLevel";
    private const string LogDayIndexKey = "LogDayIndex";
    private const int LinesRead = 1000;

    /// <summary>The lowest level that is kept.</summary>
    public static LogLevel MaxLogLevel
    {
        get => (LogLevel)GameApp.Current.Preferences.GetInt(MaxLogLevelKey, (int)LogLevel.Error);
        set => GameApp.Current.Preferences.SetInt(MaxLogLevelKey, (int)value);
    }

    private static RecentLogFile Recent => GameApp.Current.State.Logs.RecentLogs;

    private static string FilePath => Path.Combine(GameApp.Current.DataFolder, "RecentLogs.txt");

    private static DateTime Now => GameApp.Current.Clock.UtcNow;

    /// <summary>Opens the file; the first start of a day begins a new one.</summary>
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
            // A game that breaks while it starts would else empty the file again at the next start.
            GameApp.Current.Preferences.Save();
        }
    }

    /// <summary>Keeps a line of one of the game's loggers.</summary>
    public static void Log(Logger logger, LogLevel level, string message)
    {
        if (level >= MaxLogLevel)
        {
            Recent.Write($"{Now:R} - {level} - {message}\n");
        }
    }

    /// <summary>Keeps an error of the device's log.</summary>
    public static void Log(string condition, string stackTrace, LogType type)
    {
        if (type is LogType.Error or LogType.Assert or LogType.Exception)
        {
            Recent.Write($"{Now:R} - {type} - {condition}\n{stackTrace}");
        }
    }

    /// <summary>The last lines.</summary>
    public static List<string> GrabLogs()
    {
        string tail = ReadTail();
        GameApp.Current.Log.Device.Write(LogType.Error, $"Fetched {tail.Length} from local log file {FilePath}");
        return tail.Length == 0 ? [] : [.. tail.Split('\n')];
    }

    public static void ClearLogs() => Recent.Open(FilePath, isNew: true);

    /// <summary>The name under which a day's lines are uploaded.</summary>
    public static string DayName() => Now.ToString("d", CultureInfo.CurrentCulture).Replace('/', '_');

    /// <summary>The text behind the separator that is the given one counted from the end; all of it when there are fewer.</summary>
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
