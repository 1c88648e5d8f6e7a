namespace Studio.Engine;

/// <summary>The engine's log. Lines go to the console and to subscribers (the game's own log, tests).</summary>
public sealed class EngineLog
{
    /// <summary>Severity (0 information, 1 warning, 2 error), text and exception of each line.</summary>
    public event Action<int, string, Exception?>? Written;

    /// <summary>The first thousand errors. Tests that expect none check this list.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Whether lines also go to the console. Off in tests that provoke errors.</summary>
    public bool ToConsole { get; set; } = true;

    public void Info(string text) => Write(0, text, null);

    public void Warning(string text) => Write(1, text, null);

    public void Error(string text, Exception? exception = null) => Write(2, text, exception);

    private void Write(int severity, string text, Exception? exception)
    {
        if (severity == 2)
        {
            // Any thread can log.
            lock (Errors)
            {
                if (Errors.Count < 1000)
                {
                    Errors.Add(exception is null ? text : $"{text}: {exception.Message}");
                }
            }
        }

        if (ToConsole && severity > 0)
        {
            Console.Error.WriteLine(exception is null ? text : $"{text}: {exception}");
        }

        Written?.Invoke(severity, text, exception);
    }
}
