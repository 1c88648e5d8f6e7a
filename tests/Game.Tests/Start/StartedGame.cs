using System.Diagnostics;
using System.Net.WebSockets;
using System.Numerics;
using Studio.Backend;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The whole game on a screen in memory, with services of its own in this process.</summary>
internal sealed class StartedGame : IDisposable
{
    private readonly Connection _connection = new();
    private readonly string _folder;
    private readonly string _address;
    private readonly bool _isKept;
    private readonly TimeProvider? _time;
    private RunningBackend? _services;

    /// <param name="other">A game on another device, whose services this one uses too.</param>
    /// <param name="folder">What an earlier game has left, and a later one finds; null for a new device.</param>
    /// <param name="time">The services' clock, when not this machine's.</param>
    /// <param name="address">Where services of another program are; null for some of its own.</param>
    public StartedGame(StartedGame? other = null, string? folder = null, TimeProvider? time = null, string? address = null)
    {
        _folder = folder ?? Directory.CreateTempSubdirectory("start-").FullName;
        _isKept = folder is not null;
        _time = time;
        _address = address ?? other?._address ?? StartServices();
        Open();
    }

    /// <summary>Where the services keep their data, and the mails that they would send.</summary>
    public string ServicesFolder => Path.Combine(_folder, "services");

    public HeadlessHost Host { get; private set; } = null!;

    public EngineApp Engine { get; private set; } = null!;

    public GameApp Game { get; private set; } = null!;

    public LogLines Log { get; private set; } = null!;

    /// <summary>Everything that went wrong.</summary>
    public IEnumerable<string> Errors => Log.Errors.Concat(Engine.Log.Errors);

    /// <summary>While it is false no service answers, and none can tell anything.</summary>
    public bool IsOnline
    {
        get => _connection.IsOnline;
        set
        {
            _connection.IsOnline = value;
            if (!value)
            {
                _connection.Line?.Abort();
            }
        }
    }

    /// <summary>Sends the game's requests from now on, by the way that it is given.</summary>
    public Func<HttpRequestMessage, Func<Task<HttpResponseMessage>>, Task<HttpResponseMessage>>? Answering { set => _connection.Answering = value; }

    /// <summary>The player puts the device away, and the line to the services dies.</summary>
    public void Sleep()
    {
        Host.Post(new HostEvent(HostEventKind.Paused));
        Game.Advance(0.1);
        _connection.Line!.IsDead = true;
    }

    public void WakeUp()
    {
        Host.Post(new HostEvent(HostEventKind.Resumed));
        Game.Advance(0.1);
    }

    /// <summary>Ends the services of this game, and starts them again at the same place.</summary>
    public void RestartServices(Action meanwhile)
    {
        EndServices();
        meanwhile();
        StartServices("--urls=" + _address);
    }

    /// <summary>The next request to the service of that name gets its answer when the task ends.</summary>
    public void Hold(string service, Task end) => _connection.Held = (service, end);

    /// <summary>That request has not come yet.</summary>
    public bool IsHolding(string service) => _connection.Held?.Service == service;

    /// <summary>Starts the game and waits until its load has ended, well or not.</summary>
    public void Start()
    {
        Game.Do(MainGame.Open);
        WaitForLoad();
    }

    public void WaitForLoad() => WaitUntil(() => GameState.LoadComplete);

    /// <summary>Runs frames in real time, since the services answer in theirs.</summary>
    public void WaitUntil(Func<bool> condition, double maxSeconds = 60, string what = "It did not happen")
    {
        // The game's own clock runs ahead of theirs, the more so on a busy machine.
        for (var passed = Stopwatch.StartNew(); !condition() && passed.Elapsed.TotalSeconds < maxSeconds;)
        {
            Game.Advance(0.01);
            Thread.Sleep(1);
        }

        Assert.True(condition(), $"{what} within {maxSeconds} s. {string.Join('\n', Log)}");
    }

    /// <summary>Waits until a finger can reach the middle of a part of that name, and touches it no sooner than a person would.</summary>
    public void Tap(string id, int times = 1)
    {
        var place = Vector2.Zero;
        WaitUntil(() => Game.Do(() => CanReach(id, out place)), 20, $"'{id}' can't be reached");
        Game.Advance(0.5);
        WaitUntil(() => Game.Do(() => CanReach(id, out place)), 20, $"'{id}' can't be reached");
        TapAt(place, times);
    }

    /// <summary>Touches a place of the screen, whatever lies there.</summary>
    public void TapAt(Vector2 place, int times = 1)
    {
        var (scale, origin) = Engine.View;
        var pixel = new Vector2(origin.X + place.X * scale, origin.Y - place.Y * scale);
        for (int i = 0; i < times; i++)
        {
            Host.Post(new HostEvent(HostEventKind.PointerDown, 1, pixel));
            Host.Post(new HostEvent(HostEventKind.PointerUp, 1, pixel));
            Game.Advance(0.05);
        }
    }

    /// <summary>Touches several parts with a finger each, in one frame.</summary>
    public void TapTogether(params string[] ids)
    {
        var (scale, origin) = Engine.View;
        var places = ids.Select(id =>
        {
            var corners = Engine.Scene.Roots.SelectMany(root => root.Subtree(false)).Last(node => node.Name == id && node.ActiveInHierarchy).Transform.WorldCorners();
            return new Vector2(origin.X + (corners[0].X + corners[2].X) / 2 * scale, origin.Y - (corners[0].Y + corners[2].Y) / 2 * scale);
        }).ToList();
        foreach (var kind in new[] { HostEventKind.PointerDown, HostEventKind.PointerUp })
        {
            for (int finger = 0; finger < places.Count; finger++)
            {
                Host.Post(new HostEvent(kind, finger + 1, places[finger]));
            }
        }

        Game.Advance(0.05);
    }

    /// <summary>Touches the first of some parts that a finger can reach; false when there is none.</summary>
    public bool TapAny(params string[] ids)
    {
        if (ids.FirstOrDefault(id => Game.Do(() => CanReach(id, out _))) is not { } found)
        {
            return false;
        }

        Tap(found);
        return true;
    }

    /// <summary>Types into the field of that name.</summary>
    public void Type(string id, string text)
    {
        Tap(id);
        Host.PostText(text);
        Game.Advance(0.05);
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
        EndServices();
        if (!_isKept)
        {
            Directory.Delete(_folder, recursive: true);
        }
    }

    private bool CanReach(string id, out Vector2 place)
    {
        var part = Engine.Scene.Roots.SelectMany(root => root.Subtree(false)).LastOrDefault(node => node.Name == id && node.ActiveInHierarchy);
        var corners = part?.Transform.WorldCorners();
        place = corners is null ? default : new Vector2(corners[0].X + corners[2].X, corners[0].Y + corners[2].Y) / 2;
        var touched = part is null ? null : Engine.Input.ObjectAt(place);
        while (touched is not null && touched != part)
        {
            touched = touched.Parent;
        }

        return touched is not null;
    }

    private string StartServices(params string[] settings)
    {
        _services = Task.Run(() => BackendApp.Start(ServicesFolder, settings: settings, time: _time)).GetAwaiter().GetResult();
        return _services.Address;
    }

    private void EndServices()
    {
        if (_services is { } services)
        {
            _services = null;
            Task.Run(async () => await services.DisposeAsync()).GetAwaiter().GetResult();
        }
    }

    private void Open()
    {
        Host = new HeadlessHost(108, 192);
        Engine = new EngineApp(Host);
        Engine.Log.ToConsole = false;
        Engine.Layouts.Types.Add(typeof(MainGame).Assembly);
        Game = new GameApp(Engine, Path.Combine(_folder, "game")) { Web = _connection };
        Game.Settings = Game.Settings with { ServiceAddress = _address };
        var open = Game.OpenSocket;
        Game.OpenSocket = async (address, end) => IsOnline ? _connection.Line = new(await open(address, end)) : throw new WebSocketException("Nobody answers");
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

        /// <summary>Over which the services tell news.</summary>
        public FragileLine? Line { get; set; }

        public (string Service, Task End)? Held { get; set; }

        public Func<HttpRequestMessage, Func<Task<HttpResponseMessage>>, Task<HttpResponseMessage>>? Answering { get; set; }

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (Held is { } held && request.RequestUri!.AbsolutePath.Contains(held.Service, StringComparison.Ordinal))
            {
                Held = null;
                await held.End;
            }

            return !IsOnline ? throw new HttpRequestException("Nobody answers")
                : Answering is { } answer ? await answer(request, () => base.SendAsync(request, cancellationToken))
                : await base.SendAsync(request, cancellationToken);
        }
    }
}
