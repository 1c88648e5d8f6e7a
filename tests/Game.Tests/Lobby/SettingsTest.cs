/*
 * Opens the profile from the settings dialog and goes back once. No dialog may be left then, which
 * shows that the profile took the place of the settings.
 */
namespace Studio.Game.Tests;

public sealed class SettingsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_player_profile_replaces_the_settings_dialog()
    {
        _game.StartAtHome(matches: 42);
        _game.Open(() => SettingsDialog.Display());
        _game.Tap("ProfileButton");
        _game.WaitUntil(() => _game.Top is PlayerDetailsDialog);
        _game.Run(1);
        _game.PressBack();
        _game.Run(1);
        Assert.Null(_game.Top);
        Assert.Empty(_game.Errors);
    }
}
