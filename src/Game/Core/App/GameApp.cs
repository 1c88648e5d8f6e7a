using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// One running game: its services, state, time, chance and log. Code finds its own game through <see cref="Current"/>, so
/// several can run in one process, with a window or without any engine app.
/// </summary>
public sealed partial class GameApp : IDisposable
{
    private static readonly AsyncLocal<GameApp?> Active = new();

    /// <summary>Makes a game and makes it the current one. Without an engine app its time stands until <see cref="Advance"/>.</summary>
    public GameApp(EngineApp? engine = null)
    {
        Engine = engine;
        Clock = engine?.Clock ?? new Clock();
        Waits = engine?.Waits ?? new FrameWaits(Clock);
        if (engine is null)
        {
            Clock.SetUtcNow(DateTimeOffset.UtcNow);
        }

        Active.Value = this;
    }

    /// <summary>The game that the running code belongs to.</summary>
    public static GameApp Current => Active.Value ?? throw new InvalidOperationException("No game runs here.");

    public static GameApp? CurrentOrNull => Active.Value;

    public EngineApp? Engine { get; }

    public Clock Clock { get; }

    /// <summary>Waits on this game's clock, in place of Task.Delay.</summary>
    public FrameWaits Waits { get; }

    /// <summary>The one source of chance for rules; tests seed it.</summary>
    public Random Random { get; set; } = new();

    public AppLog Log { get; } = new();

    public ServiceSlots Services { get; } = new();

    public AppState State { get; } = new();

    /// <summary>Makes this the game that the calling code belongs to.</summary>
    public void MakeCurrent() => Active.Value = this;

    /// <summary>Runs code that belongs to this game; two games in one test take turns with it.</summary>
    public T Do<T>(Func<T> action)
    {
        var old = Active.Value;
        Active.Value = this;
        try
        {
            return Engine is null ? action() : Engine.Do(action);
        }
        finally
        {
            Active.Value = old;
        }
    }

    /// <inheritdoc cref="Do{T}"/>
    public void Do(Action action) => Do(() =>
    {
        action();
        return true;
    });

    /// <summary>Lets so many seconds pass: frame by frame with an engine app, else at once.</summary>
    public void Advance(double seconds) => Do(() =>
    {
        if (Engine is not null)
        {
            Engine.RunFor(seconds);
            return;
        }

        Clock.Advance(seconds);
        Waits.RunDue();
    });

    public void Dispose()
    {
        if (ReferenceEquals(Active.Value, this))
        {
            Active.Value = null;
        }
    }
}
