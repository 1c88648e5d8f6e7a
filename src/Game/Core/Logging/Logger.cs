using System.Runtime.CompilerServices;

namespace Studio.Game;

/// <summary>A named source of log lines. It belongs to no particular game: lines are written to the log of the current game.</summary>
public sealed class Logger
{
    private Logger(string name) => Name = name;

    public string Name { get; }

    /// <summary>Returns the logger of a class, with the full class name.</summary>
    public static Logger For(Type type) => new(type.FullName!);

    /// <inheritdoc cref="For(Type)"/>
    public static Logger For<T>() => For(typeof(T));

    public static Logger For(string name) => new(name);

    public bool IsOn(LogLevel level) => GameApp.CurrentOrNull?.Log.IsOn(level) == true;

    public void Debug(string message) => Write(LogLevel.Debug, message);

    public void Info(string message) => Write(LogLevel.Info, message);

    /// <summary>Builds the text only if the info level is enabled.</summary>
    public void Info([InterpolatedStringHandlerArgument("")] ref InfoText message) => Write(LogLevel.Info, message.ToString());

    public void Warn(string message) => Write(LogLevel.Warn, message);

    public void Error(string message) => Write(LogLevel.Error, message);

    public override string ToString() => Name;

    private void Write(LogLevel level, string message) => GameApp.CurrentOrNull?.Log.Write(this, level, message);
}
