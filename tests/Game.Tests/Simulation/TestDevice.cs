namespace Studio.Game.Tests;

/// <summary>
/// A device with a running simulation. Devices that share a cloud play the same account. Creating a device with the folder of an old one simulates a
/// restart.
/// </summary>
internal sealed class TestDevice : IDisposable
{
    public const long PlayerId = 4711;

    public TestDevice(TestCloud? cloud = null, string? folder = null, string version = "1.2.999", DateTime? time = null)
    {
        App = new GameApp(null, folder);
        Log = new LogLines(App);
        if (time is not null)
        {
            App.Clock.SetUtcNow(time.Value);
        }

        Environment.Load("version=" + version);
        TestLibrary.Load();
        ServiceLocator.SimulationManager = Simulation = new LocalSimulationManager();
        Cloud = cloud ?? new TestCloud();
        Version = version;
    }

    public GameApp App { get; }

    public LogLines Log { get; }

    public TestCloud Cloud { get; }

    public string Version { get; }

    public LocalSimulationManager Simulation { get; }

    public Player Player { get; private set; } = null!;

    public string SaveFolder => Path.Combine(App.DataFolder, "SaveData-11");

    public string SavePath => Path.Combine(SaveFolder, PlayerId + ".bytes");

    /// <summary>Creates a device, and loads its player.</summary>
    public static TestDevice Start(TestCloud? cloud = null, string? folder = null, string version = "1.2.999", DateTime? time = null)
    {
        var device = new TestDevice(cloud, folder, version, time);
        var result = device.Init();
        Assert.True(result.Successful, result.ErrorMessage);
        return device;
    }

    public SimulationInitializationResult Init()
    {
        var result = Simulation.Init(PlayerId, Version, Cloud.Connect(Version)).GetAwaiter().GetResult();
        Simulation.FinishWriting();
        Player = result.PlayerState!;
        GameState.Player = Player;
        return result;
    }

    /// <summary>Sets a flag in the player record. Any save has been written, or has failed, when this returns.</summary>
    public void SetFlag(string name, int value) => App.Do(() =>
    {
        SetFlagCommand.Create(name, value).Enqueue();
        Simulation.FinishWriting();
    });

    public void Dispose() => App.Dispose();
}
