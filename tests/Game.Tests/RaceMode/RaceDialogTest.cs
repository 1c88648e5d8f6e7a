/*
 * Opens a scene of a lost race and compares the positions of the winner banner and the racers'
 * names.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

public sealed class RaceDialogTest
{
    [Fact]
    public void The_winner_banner_does_not_cover_the_names_of_the_racers()
    {
        using var game = new ScreenGame();
        game.Open(RaceScenes.LostWhileLooking);
        game.Run(6);
        var dialog = game.Find<RaceModeDialog>();
        // The banner's upper edge; the lower edge of each name must not lie below it.
        float top = dialog.Winner.Transform.WorldCorners()[1].Y;
        Assert.All([dialog.PlayerRaceBalloon, .. dialog.BotBalloons], balloon =>
            Assert.True(balloon.ProfileWidget.SceneObject.Find("NameLabel")!.Transform.WorldCorners()[0].Y >= top, "A name is covered"));
    }
}
