/*
 * Switches the language first offline, then online, in one running game. A successful switch
 * replaces MainGame.Instance, so comparing it with the instance kept at the start tells whether
 * the game was restarted.
 */
namespace Studio.Game.Tests;

/// <summary>Changing the language in the running game.</summary>
public sealed class LanguageTest
{
    [Fact]
    public void The_language_stays_unchanged_if_its_texts_cannot_be_downloaded()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 42);
        var running = MainGame.Instance;
        game.IsOnline = false;
        var change = game.Do(() => LocaleDialog.SwitchTo("de"));
        game.WaitUntil(() => game.Top is AlertDialog, 60, "Nobody is told");
        Assert.Equal("No connection", game.Text("HeaderText"));
        game.PressBack();
        game.WaitUntil(() => change.IsCompleted);
        // After the failed download, both the saved preference and the running instance must be
        // the old ones, so nothing was half switched.
        Assert.Equal((LocalizationManager.PrimaryLocale, running), (ServiceLocator.Preferences.Locale, MainGame.Instance));

        game.IsOnline = true;
        game.Do(() => LocaleDialog.SwitchTo("de")).WrapErrors();
        game.WaitUntil(() => MainGame.Instance != running, 60, "The language doesn't change");
        game.Run(0.1);
        game.WaitForLoad();
        Assert.Equal(("de", "de"), (ServiceLocator.Preferences.Locale, ServiceLocator.LocalizationManager.GetActiveLocSet()?.Locale));
    }
}
