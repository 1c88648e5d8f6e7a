using Studio.Backend;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The whole game on a screen in memory, with services of its own in this process.</summary>
internal sealed class StartedGame : IDisposable
{
    private readonly Connection _connection = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("start-").FullName;
    private readonly RunningBackend _services;

    public StartedGame()
    {
        _services = Task.Run(() => BackendApp.Start(Path.Combine(_folder, "services"))).GetAwaiter().GetResult();
        Open();
    }

    public HeadlessHost Host { get; private set; } = null!;

    public EngineApp Engine { get; private set; } = null!;

    public GameApp Game { get; private set; } = null!;

    public LogLines Log { get; private set; } = null!;

    /// <summary>Everything that went wrong.</summary>
    public IEnumerable<string> Errors => Log.Errors.Concat(Engine.Log.Errors);

    /// <summary>While it is false no service answers.</summary>
    public bool IsOnline { get => _connection.IsOnline; set => _connection.IsOnline = value; }

    /// <summary>Starts the game and waits until its load has ended, well or not.</summary>
    public void Start()
    {
        Game.Do(MainGame.Open);
        WaitForLoad();
    }

    public void WaitForLoad() => WaitUntil(() => GameState.LoadComplete);

    /// <summary>Runs frames in real time, since the services answer in theirs.</summary>
    public void WaitUntil(Func<bool> condition, double maxSeconds = 60)
    {
        for (double end = Engine.Clock.RealTime + maxSeconds; !condition() && Engine.Clock.RealTime < end;)
        {
            Game.Advance(0.01);
            Thread.Sleep(1);
        }

        Assert.True(condition(), $"It did not happen within {maxSeconds} s. {string.Join('\n', Log)}");
    }

    /// <summary>Ends the program and opens it again on the same device.</summary>
    public void Reopen()
    {
        Close();
        Open();
    }

    public void Dispose()
    {
        Close();
        Task.Run(async () => await _services.DisposeAsync()).GetAwaiter().GetResult();
        Directory.Delete(_folder, recursive: true);
    }

    private void Open()
    {
        Host = new HeadlessHost(108, 192);
        Engine = new EngineApp(Host);
        Engine.Log.ToConsole = false;
        Engine.Layouts.Types.Add(typeof(MainGame).Assembly);
        Game = new GameApp(Engine, Path.Combine(_folder, "game")) { Web = _connection };
        Game.Settings = Game.Settings with { ServiceAddress = _services.Address };
        Log = new LogLines(Game);
    }

    private void Close()
    {
        Game.Do(Engine.Quit);
        Game.FinishSaving();
        Game.Dispose();
        Engine.Dispose();
    }

    /// <summary>The way to the services, which can be cut.</summary>
    private sealed class Connection() : DelegatingHandler(new SocketsHttpHandler { UseCookies = false })
    {
        public bool IsOnline { get; set; } = true;

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            IsOnline ? base.SendAsync(request, cancellationToken) : throw new HttpRequestException("Nobody answers");
    }
}
