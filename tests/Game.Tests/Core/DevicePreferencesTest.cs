/*
 * Checks that settings and logged errors reach the disk while the game is still running. Two games
 * use the same folder one after the other, and the second must find what the first has written.
 */
namespace Studio.Game.Tests;

public sealed class DevicePreferencesTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("preferences-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>The game isn't closed properly, because the battery is empty or it has crashed.</summary>
    [Fact]
    public void Settings_and_crash_logs_are_preserved_when_the_game_is_killed()
    {
        using var game = new GameApp(dataFolder: _folder);
        LogSpooler.Init();
        LogSpooler.Log("It crashed", "", LogType.Exception);
        ServiceLocator.Preferences.MusicVolume = 0.25f;
        // The changes have to be saved during these ordinary updates, as nothing tells the game to
        // close.
        game.Advance(0.1);
        game.Advance(1);

        // The first game is only disposed at the end of the method, so saving in Dispose couldn't
        // make this test pass.
        using var next = new GameApp(dataFolder: _folder);
        LogSpooler.Init();
        Assert.Equal(0.25f, ServiceLocator.Preferences.MusicVolume);
        Assert.Contains(LogSpooler.GrabLogs(), line => line.Contains("It crashed", StringComparison.Ordinal));
    }
}
