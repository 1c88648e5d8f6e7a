/*
 * Opens the score event screen with no event running, then moves the clock to either side of the
 * next start.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Event screens while no event is running.</summary>
public sealed class NextEventTest
{
    [Fact]
    public void An_event_screen_counts_down_to_the_next_event_and_shows_it_when_it_starts()
    {
        using var game = new ScreenGame();
        game.Open(ScoreEventScenes.Empty);
        game.Run(1);
        Assert.Equal("ended", game.Find<ScoreEventScreenView>().Content.State);
        Assert.Contains("2h 4", game.Text("Words"), StringComparison.Ordinal);

        // After 9,992 seconds the screen still says ended, and ten more carry it past the start.
        game.Engine.Clock.Advance(9_990);
        game.Run(1);
        Assert.Equal("ended", game.Find<ScoreEventScreenView>().Content.State);
        game.Run(10);
        Assert.Equal("standings", game.Find<ScoreEventScreenView>().Content.State);
        Assert.Empty(game.Errors);
    }
}
