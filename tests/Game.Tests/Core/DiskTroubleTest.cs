namespace Studio.Game.Tests;

public class DiskTroubleTest
{
    [Theory]
    [InlineData("Disk full", "Your device is full. Free some space, or stay online to keep your progress.")]
    [InlineData("Access denied", "The game can't save on this device. Stay online to keep your progress.")]
    public void ThePlayerIsToldOnceAfterTheStart(string message, string expected)
    {
        using var game = new ScreenGame();
        game.Game.Do(() => DiskTrouble.Report(new IOException(message)));
        game.Run(5);
        Assert.Null(game.Top);

        game.Game.Do(() => GameState.LoadComplete = true);
        game.Game.Do(() => DiskTrouble.Report(new IOException(message)));
        game.Run(2);

        Assert.Equal(expected, ((AlertDialog)game.Top!).BodyText.Text);
        Assert.Single(game.UI.CurrentlyDisplayedDialogs);
        Assert.Empty(game.UI.QueuedDialogs.Values.SelectMany(waiting => waiting));
    }
}
