using System.Net.WebSockets;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// One running game: its services, state, time, random numbers and log. Code finds its own game through <see cref="Current"/>, so several games can
/// run in one process, with or without an engine app.
/// </summary>
public sealed partial class GameApp : IDisposable
{
    private static readonly AsyncLocal<GameApp?> Active = new();
    private CancellationTokenSource _answers = new();
    private string? _dataFolder;
    private string? _temporaryFolder;

    /// <summary>
    /// Creates a game and makes it the current one. Without an engine app, its time only moves on with <see cref="Advance"/>; without a data folder,
    /// its files are deleted when it ends.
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
    public static GameApp Current => Active.Value ?? throw new InvalidOperationException("No game is running in this context.");

    public static GameApp? CurrentOrNull => Active.Value;

    public EngineApp? Engine { get; }

    public Clock Clock { get; }

    /// <summary>Waits on this game's clock, in place of Task.Delay.</summary>
    public FrameWaits Waits { get; }

    /// <summary>Cancelled when the game restarts, because nobody needs the answers to earlier requests any more.</summary>
    public CancellationToken Answers => _answers.Token;

    /// <summary>The only source of random numbers for rules. Tests seed it.</summary>
    public Random Random { get; set; } = new();

    /// <summary>The settings of this build. Tests change them before they start the code that reads them.</summary>
    public BuildSettings Settings { get; set; } = BuildSettings.Default;

    /// <summary>
    /// Completes when the services that start together with the game are ready; remote services always are. Called at each start of the game, so
    /// services that failed to start get another try.
    /// </summary>
    public Func<Task> StartServices { get; set; } = () => Task.CompletedTask;

    /// <summary>
    /// True if the services run inside the game and store their data on this device. If its disk can't be written, nothing is saved anywhere.
    /// </summary>
    public bool HasOwnServices { get; set; }

    /// <summary>The clock of the services if it follows the developers' time tool, or null.</summary>
    public ServiceClock? ServiceClock { get; set; }

    /// <summary>The reason why the game's own services can't save new data, or null if they can.</summary>
    public Exception? ServicesTrouble { get; set; }

    /// <summary>Answers the game's requests in place of the network, for tests.</summary>
    public HttpMessageHandler? Web { get; set; }

    /// <summary>Opens the web socket to the services. Tests use it to cut the connection.</summary>
    public Func<Uri, CancellationToken, Task<WebSocket>> OpenSocket { get; set; } = async (address, end) =>
    {
        var socket = new ClientWebSocket();
        await socket.ConnectAsync(address, end);
        return socket;
    };

    /// <summary>Compares the keys in the answers of the services. A test uses it to see which keys the game reads.</summary>
    public IEqualityComparer<string>? AnswerKeys { get; set; }

    public DevicePreferences Preferences { get; }

    public AssetFolder Assets { get; set; }

    public IDevice Device { get; set; }

    /// <summary>The store that takes the player's payments.</summary>
    public IStore Store { get => field ??= new DesktopStore(); set; }

    /// <summary>Sells the game's ad placements to ad networks.</summary>
    public IAdNetwork AdNetwork { get => field ??= new DesktopAdNetwork(); set; }

    /// <summary>Asks for the player's consent to adverts.</summary>
    public IConsentPlatform Consent { get => field ??= new DesktopConsent(); set; }

    /// <summary>Knows which advert brought the player to the game.</summary>
    public IAttributionPartner Attribution { get => field ??= new DesktopAttribution(); set; }

    /// <summary>Bids for ad placements before the other buyers do.</summary>
    public IBidder AdBidder { get => field ??= new DesktopBidder(); set; }

    /// <summary>Delivers messages from the services while the game is closed.</summary>
    public IMessaging Messaging { get; set; } = new NoMessaging();

    /// <summary>Partners such as social networks whose accounts can be used to sign in.</summary>
    public Func<UserAccountCredentialType, ISignInPartner> SignInPartners { get; set; } = partner => new DesktopSignIn(partner);

    /// <summary>The folder of the game's files on the device. A new temporary folder if none was given.</summary>
    public string DataFolder => _dataFolder ??= TemporaryFolder;

    /// <summary>Deleted when the game ends.</summary>
    public string TemporaryFolder => _temporaryFolder ??= Directory.CreateTempSubdirectory("zomper-").FullName;

    public AppLog Log { get; } = new();

    public ServiceSlots Services { get; } = new();

    public AppState State { get; } = new();

    /// <summary>Returns a text from the assets or the compiled content, or null if there is none.</summary>
    public string? ReadText(string assetName) =>
        (Assets.Find(assetName, ".txt", ".json") ?? CompiledContent.Resources.Find(assetName, ".txt", ".json")) is { } path ? File.ReadAllText(path) : null;

    /// <summary>Cancels all pending waits for services and the store, and ends the subscriptions made with <see cref="UntilRestart"/>.</summary>
    public void CancelAnswers()
    {
        var answers = _answers;
        _answers = new();
        answers.Cancel();
    }

    /// <summary>
    /// Subscribes to something that outlives a restart of the game. The subscription ends with the restart, so that no old handler is called after
    /// it.
    /// </summary>
    public void UntilRestart(Action subscribe, Action unsubscribe)
    {
        subscribe();
        Answers.Register(unsubscribe);
    }

    /// <summary>Makes this the current game of the calling code.</summary>
    public void MakeCurrent() => Active.Value = this;

    /// <summary>Runs code with this game as the current one. Tests with two games use it to switch between them.</summary>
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

    /// <summary>Lets the given number of seconds pass: frame by frame with an engine app, otherwise at once.</summary>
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

            // Objects on the screen still need the game when they are destroyed.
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

    /// <summary>Per-frame work that belongs to no screen.</summary>
    private void Tick() => Do(() =>
    {
        UpdateManager.Instance.Update();
        Preferences.Update(Clock.RealTime);
    });
}
