namespace Studio.Engine;

/// <summary>The engine's log: one line per happening, to the console and to whoever listens (the game's own logging, tests).</summary>
public sealed class EngineLog
{
    /// <summary>Severity (0 information, 1 warning, 2 error), text and exception of each line.</summary>
    public event Action<int, string, Exception?>? Written;

    /// <summary>The first thousand errors; a test that expects none looks here.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Writes to the console, too. Off in tests that provoke errors.</summary>
    public bool ToConsole { get; set; } = true;

    public void Info(string text) => Write(0, text, null);

    public void Warning(string text) => Write(1, text, null);

    public void Error(string text, Exception? exception = null) => Write(2, text, exception);

    private void Write(int severity, string text, Exception? exception)
    {
        if (severity == 2)
        {
            // Lines come from any thread.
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
