/*
 * Checks that the player gets one warning, and not one per attempt, when progress can't be saved.
 * The first test reports device errors directly to DiskTrouble, before and after loading. The
 * second lets the server refuse real saves. Both then look at the dialogs on the screen.
 */
namespace Studio.Game.Tests;

public class DiskTroubleTest
{
    /// <summary>
    /// The message "Disk full" leads to the advice to free space, and another error to a general
    /// text. With hasOwnServices, the text doesn't suggest staying online but says that new
    /// progress will be lost.
    /// </summary>
    [Theory]
    [InlineData("Disk full", false, "Your device is full. Free some space, or stay online to keep your progress.")]
    [InlineData("Access denied", false, "The game can't save on this device. Stay online to keep your progress.")]
    [InlineData("Access denied", true, "The game can't save on this device. Your new progress is lost when you leave.")]
    public void The_player_is_warned_once_after_loading_if_the_game_cannot_save_on_the_device(string message, bool hasOwnServices, string expected)
    {
        using var game = new ScreenGame();
        game.Game.HasOwnServices = hasOwnServices;
        game.Game.Do(() => DiskTrouble.Report(new IOException(message)));
        game.Run(5);
        // Before loading is complete, a report must not open a dialog.
        Assert.Null(game.Top);

        game.Game.Do(() => GameState.LoadComplete = true);
        game.Game.Do(() => DiskTrouble.Report(new IOException(message)));
        game.Run(2);

        Assert.Equal(expected, ((AlertDialog)game.Top!).BodyText.Text);
        Assert.Single(game.UI.CurrentlyDisplayedDialogs);
        // A second warning could also be waiting behind the first, so the queue is checked as
        // well.
        Assert.Empty(game.UI.QueuedDialogs.Values.SelectMany(waiting => waiting));
    }

    /// <summary>A proxy in front of the services may limit the size of requests, so saving only fails once the player record is large.</summary>
    [Fact]
    public void The_player_is_warned_once_if_the_server_rejects_a_save_as_too_large()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 42);
        // Answers each PUT request with status 413 and passes other requests on, so the game works
        // normally apart from saving.
        game.Answering = (request, send) => request.Method == HttpMethod.Put
            ? Task.FromResult(new HttpResponseMessage(System.Net.HttpStatusCode.RequestEntityTooLarge) { Content = new StringContent("") })
            : send();
        // Saves twice, with time for each answer to arrive, so a warning for each failure would be
        // noticed.
        for (int i = 0; i < 2; i++)
        {
            game.Game.Do(() => ServiceLocator.SimulationManager.ForceSave());
            game.Run(3);
        }

        game.WaitUntil(() => game.Top is AlertDialog);
        Assert.StartsWith("The server won't accept your save", ((AlertDialog)game.Top!).BodyText.Text, StringComparison.Ordinal);
        Assert.Single(game.UI.CurrentlyDisplayedDialogs);
    }
}
