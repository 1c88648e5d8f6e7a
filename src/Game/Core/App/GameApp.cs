using System.Net.WebSockets;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// One running game: its services, state, time, chance and log. Code finds its own game through <see cref="Current"/>, so
/// several can run in one process, with a window or without any engine app.
/// </summary>
public sealed partial class GameApp : IDisposable
{
    private static readonly AsyncLocal<GameApp?> Active = new();
    private CancellationTokenSource _answers = new();
    private string? _dataFolder;
    private string? _temporaryFolder;

    /// <summary>
    /// Makes a game and makes it the current one. Without an engine app its time stands until <see cref="Advance"/>; without
    /// a data folder it keeps nothing when it ends.
    /// </summary>
    public GameApp(EngineApp? engine = null, string? dataFolder = null)
    {
        Engine = engine;
        _dataFolder = dataFolder;
        Preferences = new DevicePreferences(dataFolder is null ? null : Path.Combine(dataFolder, "preferences.json"));
        Assets = engine?.Assets ?? AssetFolder.Default;
        Device = new DesktopDevice(Preferences);
        Clock = engine?.Clock ?? new Clock();
        Waits = engine?.Waits ?? new FrameWaits(Clock);
        if (engine is null)
        {
            Clock.SetUtcNow(DateTimeOffset.UtcNow);
        }
        else
        {
            engine.Ticked += Tick;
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

    /// <summary>Cancelled when the game starts anew: an answer to what was asked before concerns nobody any more.</summary>
    public CancellationToken Answers => _answers.Token;

    /// <summary>The one source of chance for rules; tests seed it.</summary>
    public Random Random { get; set; } = new();

    /// <summary>How this build is set up; tests change it before they start what reads it.</summary>
    public BuildSettings Settings { get; set; } = BuildSettings.Default;

    /// <summary>
    /// Ends when the services that start beside the game can be asked. Others are there already. Each start of the game calls it, since what has
    /// kept them from starting may be over.
    /// </summary>
    public Func<Task> StartServices { get; set; } = () => Task.CompletedTask;

    /// <summary>The services keep their records on this device too, so nothing outlives a disk that takes nothing.</summary>
    public bool HasOwnServices { get; set; }

    /// <summary>The services' clock where it follows the developers' time tool; null for any other.</summary>
    public ServiceClock? ServiceClock { get; set; }

    /// <summary>Why the game's own services keep nothing of what is new; null when they do.</summary>
    public Exception? ServicesTrouble { get; set; }

    /// <summary>Answers the game's requests in place of the network, for tests.</summary>
    public HttpMessageHandler? Web { get; set; }

    /// <summary>Opens the line to the services; tests cut it.</summary>
    public Func<Uri, CancellationToken, Task<WebSocket>> OpenSocket { get; set; } = async (address, end) =>
    {
        var socket = new ClientWebSocket();
        await socket.ConnectAsync(address, end);
        return socket;
    };

    /// <summary>Compares the keys of what services answer; a test sees by it which ones the game reads.</summary>
    public IEqualityComparer<string>? AnswerKeys { get; set; }

    public DevicePreferences Preferences { get; }

    public AssetFolder Assets { get; set; }

    public IDevice Device { get; set; }

    /// <summary>Where the player pays.</summary>
    public IStore Store { get => field ??= new DesktopStore(); set; }

    /// <summary>Who sells the game's showings to networks of adverts.</summary>
    public IAdNetwork AdNetwork { get => field ??= new DesktopAdNetwork(); set; }

    /// <summary>Asks whether there may be adverts.</summary>
    public IConsentPlatform Consent { get => field ??= new DesktopConsent(); set; }

    /// <summary>Who knows by which advert the player came.</summary>
    public IAttributionPartner Attribution { get => field ??= new DesktopAttribution(); set; }

    /// <summary>A buyer of showings who bids before the others.</summary>
    public IBidder AdBidder { get => field ??= new DesktopBidder(); set; }

    /// <summary>How services reach the device while the game is closed.</summary>
    public IMessaging Messaging { get; set; } = new NoMessaging();

    /// <summary>The companies whose accounts open the game's.</summary>
    public Func<UserAccountCredentialType, ISignInPartner> SignInPartners { get; set; } = partner => new DesktopSignIn(partner);

    /// <summary>Where the game keeps its files on the device; a new temporary folder unless one was given.</summary>
    public string DataFolder => _dataFolder ??= TemporaryFolder;

    /// <summary>What lies there is gone when the game ends.</summary>
    public string TemporaryFolder => _temporaryFolder ??= Directory.CreateTempSubdirectory("zomper-").FullName;

    public AppLog Log { get; } = new();

    public ServiceSlots Services { get; } = new();

    public AppState State { get; } = new();

    /// <summary>A text of the assets or of the compiled content, or null.</summary>
    public string? ReadText(string assetName) =>
        (Assets.Find(assetName, ".txt", ".json") ?? CompiledContent.Resources.Find(assetName, ".txt", ".json")) is { } path ? File.ReadAllText(path) : null;

    /// <summary>Whoever waits for a service or the store goes no further, nor does anything from outside that this start has subscribed to.</summary>
    public void CancelAnswers()
    {
        var answers = _answers;
        _answers = new();
        answers.Cancel();
    }

    /// <summary>
    /// Listens to something that lives on when the game starts anew. The subscription ends with this start, so that nothing from before reaches
    /// the next one.
    /// </summary>
    public void UntilRestart(Action subscribe, Action unsubscribe)
    {
        subscribe();
        Answers.Register(unsubscribe);
    }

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
        Waits.RunEndOfFrame();
        Tick();
    });

    public void Dispose()
    {
        if (Engine is not null)
        {
            Engine.Ticked -= Tick;

            // What is still on the screen says good-bye to the game while it is there.
            Do(Engine.Scene.Clear);
        }

        Preferences.Save();
        Services.Get<SaveWriter>()?.Finish();
        Services.Get<ReportOutboxes>()?.FinishWriting();
        State.Logs.RecentLogs.Dispose();
        if (_temporaryFolder is not null)
        {
            Directory.Delete(_temporaryFolder, recursive: true);
        }

        if (ReferenceEquals(Active.Value, this))
        {
            Active.Value = null;
        }
    }

    /// <summary>The work of each frame that belongs to no screen.</summary>
    private void Tick() => Do(() =>
    {
        UpdateManager.Instance.Update();
        Preferences.Update(Clock.RealTime);
    });
}
