/*
 * Tests that notifications are planned when the player leaves and removed when the player returns,
 * by quitting or by pausing. A whole game is started at home, and the plan is read from the file
 * in its data folder.
 */
namespace Studio.Game.Tests;

/// <summary>The device only has notifications to show while the player is away.</summary>
public sealed class AwayAndBackTest : IDisposable
{
    private readonly StartedGame _game = new();

    public AwayAndBackTest() => _game.StartAtHome(matches: 20);

    /// <summary>
    /// Reads the file anew on each access, so the same property shows the plan before and after a
    /// step.
    /// </summary>
    private List<object?> Plan => (List<object?>)Json.Read(File.ReadAllText(Path.Combine(_game.Game.DataFolder, "notifications.json")))!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Quitting_plans_notifications_and_the_next_start_removes_them()
    {
        _game.Close();
        Assert.NotEmpty(Plan);
        _game.Restart();
        Assert.Empty(Plan);
    }

    [Fact]
    public void Pausing_plans_notifications_and_resuming_removes_them()
    {
        _game.Doze();
        Assert.NotEmpty(Plan);
        _game.WakeUp();
        Assert.Empty(Plan);
    }

    /// <summary>The game restarts by itself after some days.</summary>
    [Fact]
    public void A_restart_in_the_background_keeps_the_notifications()
    {
        _game.Doze();
        var first = MainGame.Instance;
        _game.Game.Do(first.Restart);
        // Restart is not finished when it returns. Only a new instance with a filled scene shows
        // that the game is up again, and it then runs on for a while, so that a late removal would
        // be noticed too.
        _game.WaitUntil(() => MainGame.Instance != first && ServiceLocator.UI.SceneCanvas.Children.Count > 0);
        _game.Run(5);
        Assert.NotEmpty(Plan);
    }
}
