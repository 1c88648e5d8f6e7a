namespace Studio.Game.Tests;

/// <summary>A game with content in memory and a new player, on the morning of 1 May 2025.</summary>
public sealed class TestGame : IDisposable
{
    private readonly GameApp _app = new();

    /// <param name="templates">Each template with its name.</param>
    public TestGame(params (string Name, EntityTemplate Template)[] templates)
    {
        Log = new LogLines(_app);
        _app.Clock.SetUtcNow(new DateTimeOffset(2025, 5, 1, 8, 0, 0, TimeSpan.Zero));
        ServiceLocator.Time = new TimeManager();
        ServiceLocator.ViewEvents = new ViewEventBus();
        Player = Player.Create(GameTime.Now, 1);
        Player.GlobalRngSeed = 1;
        Player.Init(TestLibrary.Load(templates), GameTime.Now);
        GameState.Player = Player;
        Log.Clear();
    }

    public Player Player { get; }

    public LogLines Log { get; }

    /// <summary>The texts of the errors so far, without the loggers' names.</summary>
    public IEnumerable<string> Errors => Log.Where(line => line.StartsWith("Error", StringComparison.Ordinal)).Select(line => line[(line.IndexOf(": ", StringComparison.Ordinal) + 2)..]);

    public void Dispose() => _app.Dispose();
}
