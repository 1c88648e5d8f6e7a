using System.Diagnostics;
using System.Net.WebSockets;
using Studio.Backend;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The whole game on a screen in memory, with services of its own in this process.</summary>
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

    /// <param name="region">Where the device stands; in Europe players are asked for consent to adverts.</param>
    /// <param name="other">A game on another device, whose services this one uses too.</param>
    /// <param name="folder">What an earlier game has left, and a later one finds; null for a new device.</param>
    /// <param name="time">The clock of the services, and of the device at each start. It is the other game's when that has one, and else a new one.</param>
    /// <param name="isForDevelopers">The game has their tools, and its services allow what they do.</param>
    /// <param name="address">Where services of another program are; null for some of its own.</param>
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

    /// <summary>Offers, reminders and adverts come by themselves, as players have them. Without them a test finds what it looks for.</summary>
    public bool HasPrompts
    {
        get => _hasPrompts;
        set => Game.Do(() => InterstitialPlanner.IsSilent = !(_hasPrompts = value));
    }

    /// <summary>Where the services keep their data, and the mails that they would send.</summary>
    public string ServicesFolder => Path.Combine(_folder, "services");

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

    /// <summary>The battery is empty once the services have carried out such a request: nothing more is saved, and the next start knows only what was.</summary>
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

    /// <summary>This game's services show another one what they can't mail, as if they ran inside it.</summary>
    public void ShowMailTo(StartedGame other)
    {
        _services!.MailLeft += other.Game.Do(() => GameApp.Current.Services.Own<OwnMail>()).Add;
        other.Game.HasOwnServices = true;
    }

    /// <summary>The player puts the device away, and the line to the services dies.</summary>
    public void Sleep()
    {
        Doze();
        // It still has a moment to save, on a busy machine, too.
        Game.Advance(1);
        _connection.Line!.IsDead = true;
    }

    /// <summary>The player puts the device away. What the services tell waits until somebody hears it.</summary>
    public void Doze()
    {
        Host.Post(new HostEvent(HostEventKind.Paused));
        Game.Advance(0.1);
    }

    /// <summary>What the game says to the services from now on never gets through, and never fails.</summary>
    public void HoldLine() => _connection.Line!.IsStuck = true;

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
        StartServices(_address);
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
    public override void WaitUntil(Func<bool> condition, double maxSeconds = 60, string what = "It did not happen")
    {
        // A busy machine runs few frames in that time, so the game has as long by its own clock.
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

    /// <summary>Saves what a player sees, in a size that can be read.</summary>
    public void TakePicture(string path)
    {
        var size = Host.PixelSize;
        Host.Resize(540, 960);
        Run(0.5);
        Host.SavePng(path);
        Host.Resize(size.Width, size.Height);
    }

    /// <summary>Ends the program and opens it again on the same device.</summary>
    public void Reopen()
    {
        Close();
        OpenApp();
    }

    /// <summary>The player closes the window. The services go on for other devices.</summary>
    public void Close() => Close(isKilled: false);

    /// <summary>Opens the program again if it was closed.</summary>
    public void OpenAgain()
    {
        if (_isClosed)
        {
            OpenApp();
        }
    }

    /// <summary>Ends the program like an empty battery, and opens it again: it finds what was saved at that moment, and no more.</summary>
    public void Kill()
    {
        string copy = Path.Combine(_folder, "killed");
        CopyDevice(copy);
        Kill(copy);
    }

    /// <summary>Opens the program again as if it had been killed when <see cref="CopyFiles"/> made this copy of its device.</summary>
    public void Kill(string copy)
    {
        string saved = Game.DataFolder;

        // An empty battery says nothing more to the services.
        bool wasOnline = IsOnline;
        IsOnline = false;
        Close(isKilled: true);
        IsOnline = wasOnline;
        Directory.Delete(saved, recursive: true);
        Directory.Move(copy, saved);
        OpenApp();
    }

    /// <summary>Opens the account of another device on this one, which has not been started yet.</summary>
    public void SignInAs(StartedGame other)
    {
        Directory.CreateDirectory(Game.DataFolder);
        foreach (string file in Directory.EnumerateFiles(other.Game.DataFolder, "__identity*"))
        {
            File.Copy(file, Path.Combine(Game.DataFolder, Path.GetFileName(file)), overwrite: true);
        }
    }

    /// <summary>Copies what the game has saved on its device until now.</summary>
    public void CopyDevice(string folder)
    {
        Do(() => (ServiceLocator.SimulationManager as LocalSimulationManager)?.FinishWriting());
        CopyFiles(folder);
    }

    /// <summary>Copies what is on the device, whatever is still on its way there.</summary>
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
                // The game has just deleted it. The copy begins anew, so that it doesn't mix two moments.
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

    /// <param name="address">Connections leave from 127.0.0.1, so that none can take the port here while the services are away.</param>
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
            Game.FinishSaving();
        }

        Game.Dispose();
        Engine.Dispose();
    }

    /// <summary>The way to the services, which can be cut.</summary>
    private sealed class Connection() : DelegatingHandler(new SocketsHttpHandler { UseCookies = false })
    {
        private const int PatienceMilliseconds = 100;

        private int _requests;

        public bool IsOnline { get; set; } = true;

        /// <summary>Over which the services tell news.</summary>
        public FragileLine? Line { get; set; }

        public (string Service, Task End)? Held { get; set; }

        public Func<HttpRequestMessage, Func<Task<HttpResponseMessage>>, Task<HttpResponseMessage>>? Answering { get; set; }

        /// <summary>
        /// The game's clock runs ahead of that of the services, and would give up one that is thinking: so a frame waits for what they have
        /// been asked. One that hangs only makes the frames slow.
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
                // Goes on outside of the game's frames, since one of them waits for it.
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
