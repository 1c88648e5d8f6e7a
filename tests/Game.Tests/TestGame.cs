namespace Studio.Game.Tests;

/// <summary>A game with content in memory and a new player, on the morning of 1 May 2025.</summary>
public sealed class TestGame : IDisposable
{
    private readonly TestDevice _device = new(time: new DateTime(2025, 5, 1, 8, 0, 0, DateTimeKind.Utc));

    /// <param name="templates">Each template with its name.</param>
    public TestGame(params (string Name, EntityTemplate Template)[] templates)
    {
        _device.App.Random = new Random(1);
        TestLibrary.Load(templates);
        _device.Init();
        Log.Clear();
    }

    public Player Player => _device.Player;

    public LogLines Log => _device.Log;

    public IEnumerable<string> Errors => Log.Errors;

    public void Dispose() => _device.Dispose();
}
