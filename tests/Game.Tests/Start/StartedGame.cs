using System.Diagnostics;
using System.Net.WebSockets;
using Studio.Backend;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The whole game on a display in memory, with its own services in this process.</summary>
internal sealed partial class StartedGame : TouchedGame
{
    private const double FrameSeconds = 0.01;

    private readonly Connection _connection = new();
    private readonly string _folder;
    private readonly string _address;
    private readonly string _region;
    private readonly bool _isKept;
    private readonly bool _isForDevelopers;
    private readonly TimeProvider? _time;
    private RunningBackend? _services;
    private bool _hasPrompts;
    private bool _isClosed;

    /// <param name="region">The device's region. Players in Europe are asked for consent to adverts.</param>
    /// <param name="other">A game on another device, whose services are used here, too.</param>
    /// <param name="folder">The data folder, which may come from an earlier game and is kept afterwards; null for a new device.</param>
    /// <param name="time">
    /// The clock of the services, and of the device at each start. By default, the clock of <paramref name="other"/> if it has one, otherwise a new
    /// one.
    /// </param>
    /// <param name="isForDevelopers">True if the game has developer tools, and its services allow what they do.</param>
    /// <param name="address">The address of services in another process; null to start new ones.</param>
    public StartedGame(StartedGame? other = null, string? folder = null, TimeProvider? time = null, string? address = null, string region = "US", bool isForDevelopers = false)
    {
        _isForDevelopers = isForDevelopers;
        _region = region;
        _folder = folder ?? Directory.CreateTempSubdirectory("start-").FullName;
        _isKept = folder is not null;
        _time = time ?? other?._time ?? (address is null ? new Calendar() : null);
        _address = address ?? other?._address ?? StartServices();
        OpenApp();
    }

    /// <summary>True to show offers, reminders and adverts automatically, as for real players. Tests that don't expect them leave them off.</summary>
    public bool HasPrompts
    {
        get => _hasPrompts;
        set => Game.Do(() => InterstitialPlanner.IsSilent = !(_hasPrompts = value));
    }

    /// <summary>Folder with the services' data, including the mails that they would send.</summary>
    public string ServicesFolder => Path.Combine(_folder, "services");

    /// <summary>False to make all requests fail, and to close the connection for notifications.</summary>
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

    /// <summary>Intercepts the game's requests. The function is called with each request, and with a function that sends it.</summary>
    public Func<HttpRequestMessage, Func<Task<HttpResponseMessage>>, Task<HttpResponseMessage>>? Answering { set => _connection.Answering = value; }

    /// <summary>
    /// Simulates an empty battery right after the services have handled such a request: nothing more is saved, so the next start only finds earlier
    /// progress.
    /// </summary>
    public void StopSavingAfter(string request)
    {
        var simulation = Do(() => ServiceLocator.SimulationManager);
        Answering = async (message, send) =>
        {
            var answer = await send();
            simulation.PersistenceEnabled &= !message.RequestUri!.Query.Contains(request, StringComparison.Ordinal);
            return answer;
        };
    }

    /// <summary>Shows mails that these services can't send in another game, as if they ran inside it.</summary>
    public void ShowMailTo(StartedGame other)
    {
        _services!.MailLeft += other.Game.Do(() => GameApp.Current.Services.Own<OwnMail>()).Add;
        other.Game.HasOwnServices = true;
    }

    /// <summary>Puts the device to sleep, which also kills the connection to the services.</summary>
    public void Sleep()
    {
        Doze();
        // The game still has a moment to save, even on a busy machine.
        Game.Advance(1);
        _connection.Line!.IsDead = true;
    }

    /// <summary>Pauses the game. Messages from the services wait until it is resumed.</summary>
    public void Doze()
    {
        Host.Post(new HostEvent(HostEventKind.Paused));
        Game.Advance(0.1);
    }

    /// <summary>Lets everything that the game sends over its connection hang, without an error.</summary>
    public void HoldLine() => _connection.Line!.IsStuck = true;

    public void WakeUp()
    {
        Host.Post(new HostEvent(HostEventKind.Resumed));
        Game.Advance(0.1);
    }

    /// <summary>Stops the services of this game, and starts them again at the same address.</summary>
    public void RestartServices(Action meanwhile)
    {
        EndServices();
        meanwhile();
        StartServices(_address);
    }

    /// <summary>Delays the response to the next request to this service until the task has completed.</summary>
    public void Hold(string service, Task end) => _connection.Held = (service, end);

    /// <summary>Returns true while the delayed request hasn't been sent yet.</summary>
    public bool IsHolding(string service) => _connection.Held?.Service == service;

    /// <summary>Starts the game, and waits until loading has finished, even with an error.</summary>
    public void Start()
    {
        Game.Do(MainGame.Open);
        WaitForLoad();
    }

    public void WaitForLoad() => WaitUntil(() => GameState.LoadComplete);

    /// <summary>Runs frames in real time, because the services respond in real time.</summary>
    public override void WaitUntil(Func<bool> condition, double maxSeconds = 60, string what = "It did not happen")
    {
        // A busy machine runs few frames in that time, so both the game's clock and the real time must have run out.
        var real = Stopwatch.StartNew();
        for (double passed = 0; !condition() && (passed < maxSeconds || real.Elapsed.TotalSeconds < maxSeconds); passed += FrameSeconds)
        {
            Game.Advance(FrameSeconds);
            Thread.Sleep(1);
        }

        if (!condition())
        {
            Assert.Fail($"{what} within {maxSeconds} s. {DescribeScreen()} {string.Join('\n', Log)}");
        }
    }

    /// <summary>Saves a picture of the screen, enlarged to a readable size.</summary>
    public void TakePicture(string path)
    {
        var size = Host.PixelSize;
        Host.Resize(540, 960);
        Run(0.5);
        Host.SavePng(path);
        Host.Resize(size.Width, size.Height);
    }

    /// <summary>Closes the game, and opens it again on the same device.</summary>
    public void Reopen()
    {
        Close();
        OpenApp();
    }

    /// <summary>Closes the game's window. The services keep running for other devices.</summary>
    public void Close() => Close(isKilled: false);

    /// <summary>Opens the game again if it was closed.</summary>
    public void OpenAgain()
    {
        if (_isClosed)
        {
            OpenApp();
        }
    }

    /// <summary>Kills the game, as by an empty battery, and opens it again. It only finds what was already saved.</summary>
    public void Kill()
    {
        string copy = Path.Combine(_folder, "killed");
        CopyDevice(copy);
        Kill(copy);
    }

    /// <summary>Opens the game again as if it had been killed when <see cref="CopyFiles"/> made this copy of its files.</summary>
    public void Kill(string copy)
    {
        string saved = Game.DataFolder;

        // A killed game can't send anything to the services.
        bool wasOnline = IsOnline;
        IsOnline = false;
        Close(isKilled: true);
        IsOnline = wasOnline;
        Directory.Delete(saved, recursive: true);
        Directory.Move(copy, saved);
        OpenApp();
    }

    /// <summary>Signs in to the account of another device. This device must not have been started yet.</summary>
    public void SignInAs(StartedGame other)
    {
        Directory.CreateDirectory(Game.DataFolder);
        foreach (string file in Directory.EnumerateFiles(other.Game.DataFolder, "__identity*"))
        {
            File.Copy(file, Path.Combine(Game.DataFolder, Path.GetFileName(file)), overwrite: true);
        }
    }

    /// <summary>Copies the device's files after all pending saves have been written.</summary>
    public void CopyDevice(string folder)
    {
        Do(() => (ServiceLocator.SimulationManager as LocalSimulationManager)?.FinishWriting());
        CopyFiles(folder);
    }

    /// <summary>Copies the device's files as they are, without waiting for pending saves.</summary>
    public void CopyFiles(string folder)
    {
        foreach (string file in Directory.GetFiles(Game.DataFolder, "*", SearchOption.AllDirectories).Where(file => !file.EndsWith(".new", StringComparison.Ordinal)))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(Game.DataFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            try
            {
                File.Copy(file, copy);
            }
            catch (FileNotFoundException)
            {
                // The game has just deleted the file. Start the copy again, so that it doesn't mix two states.
                Directory.Delete(folder, recursive: true);
                CopyFiles(folder);
                return;
            }
        }
    }

    public override void Dispose()
    {
        Close();
        EndServices();
        if (!_isKept)
        {
            Directory.Delete(_folder, recursive: true);
        }
    }

    /// <param name="address">
    /// The default address isn't 127.0.0.1, from which outgoing connections are made, so that none of them can take the port while the services are
    /// stopped.
    /// </param>
    private string StartServices(string address = "http://127.0.0.2:0")
    {
        RecordSchema.Build();
        _services = Task.Run(() => BackendApp.Start(ServicesFolder, settings: ["--urls=" + address, "--DeveloperActions=" + _isForDevelopers], time: _time)).GetAwaiter().GetResult();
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

    private void OpenApp()
    {
        _isClosed = false;
        Host = new HeadlessHost(108, 192);
        Engine = new EngineApp(Host) { FramesPerDrawing = 10 };
        if (_time is not null)
        {
            Engine.Clock.SetUtcNow((_time as ServiceClock)?.Machine.GetUtcNow() ?? _time.GetUtcNow());
        }

        Engine.Ticked += _connection.WaitForServices;
        Engine.Log.ToConsole = false;
        Engine.Layouts.Types.Add(typeof(MainGame).Assembly);
        Game = new GameApp(Engine, Path.Combine(_folder, "game")) { Web = _connection, AdNetwork = new DesktopAdNetwork { LoadSeconds = 0, HasGoodBuyers = false } };
        Game.Device = new DesktopDevice(Game.Preferences) { Region = _region };
        HasPrompts = _hasPrompts;
        Game.Settings = Game.Settings with { ServiceAddress = _address, IsReleaseBuild = !_isForDevelopers };
        Game.ServiceClock = _time as ServiceClock;
        var open = Game.OpenSocket;
        Game.OpenSocket = async (address, end) => IsOnline ? _connection.Line = new(await open(address, end)) : throw new WebSocketException("Nobody answers");
        Log = new LogLines(Game);
    }

    private void Close(bool isKilled)
    {
        if (_isClosed)
        {
            return;
        }

        _isClosed = true;
        Game.Do(Engine.Quit);
        if (!isKilled)
        {
            // Longer than in the real game, because tests must also pass on a busy machine.
            Game.FinishSaving(maxSeconds: 30);
        }

        Game.Dispose();
        Engine.Dispose();
    }

    /// <summary>The connection to the services, which can be interrupted.</summary>
    private sealed class Connection() : DelegatingHandler(new SocketsHttpHandler { UseCookies = false })
    {
        private const int PatienceMilliseconds = 100;

        private int _requests;

        public bool IsOnline { get; set; } = true;

        /// <summary>The web socket on which the services send notifications.</summary>
        public FragileLine? Line { get; set; }

        public (string Service, Task End)? Held { get; set; }

        public Func<HttpRequestMessage, Func<Task<HttpResponseMessage>>, Task<HttpResponseMessage>>? Answering { get; set; }

        /// <summary>
        /// The game's clock runs faster than the services, so requests would time out while the services are merely busy. Each frame therefore waits
        /// for pending requests. A request that hangs only slows the frames down.
        /// </summary>
        public void WaitForServices()
        {
            if (Volatile.Read(ref _requests) == 0)
            {
                return;
            }

            for (var passed = Stopwatch.StartNew(); Volatile.Read(ref _requests) > 0 && passed.ElapsedMilliseconds < PatienceMilliseconds;)
            {
                Thread.Sleep(1);
            }
        }

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            if (Held is { } held && request.RequestUri!.AbsolutePath.Contains(held.Service, StringComparison.Ordinal))
            {
                Held = null;
                await held.End;
            }

            return !IsOnline ? throw new HttpRequestException("Nobody answers")
                : Answering is { } answer ? await answer(request, () => Ask(request, cancellationToken))
                : await Ask(request, cancellationToken);
        }

        private async Task<HttpResponseMessage> Ask(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Interlocked.Increment(ref _requests);
            try
            {
                // Continues outside of the game's frames, because a frame may be waiting for it.
                var answer = await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
                await answer.Content.LoadIntoBufferAsync(cancellationToken).ConfigureAwait(false);
                return answer;
            }
            finally
            {
                Interlocked.Decrement(ref _requests);
            }
        }
    }
}
