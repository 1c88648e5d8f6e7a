namespace Studio.Game.Tests;

/// <summary>Collects the current game's log lines as "Level Logger: text".</summary>
public sealed class LogLines : List<string>
{
    public LogLines(GameApp? app = null) =>
        (app ?? GameApp.Current).Log.Appenders += (logger, level, message) => Add($"{level} {logger.Name}: {message}");

    /// <summary>The messages of all errors so far, without the loggers' names.</summary>
    public IEnumerable<string> Errors =>
        this.Where(line => line.StartsWith("Error", StringComparison.Ordinal)).Select(line => line[(line.IndexOf(": ", StringComparison.Ordinal) + 2)..]);
}
