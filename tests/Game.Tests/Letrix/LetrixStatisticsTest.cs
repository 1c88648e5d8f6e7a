/*
 * Checks the numbers and bars of the statistics dialog against given board statistics. Show stores
 * the statistics in the player's state, creates the dialog and sets it up for the same board, so
 * the tests need no played words. Texts can be read at once, while the bar heights are read after
 * the screen has run for a second.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class LetrixStatisticsTest : IDisposable
{
    private const int Board = 5;

    private readonly ScreenGame _screen = new();

    public void Dispose() => _screen.Dispose();

    /// <summary>
    /// Halves are rounded to the even number: 1 of 8 is 12.5 and becomes 12%, 3 of 8 is 37.5 and
    /// becomes 38%. Without played words there is no division by zero but 0%.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "0%")]
    [InlineData(8, 1, "12%")]
    [InlineData(8, 3, "38%")]
    [InlineData(3, 2, "67%")]
    public void The_share_of_solved_words_is_shown_as_a_rounded_percentage(int played, int found, string percent) =>
        Assert.Equal(percent, Show(new LetrixBoardStats { WordsPlayed = played, WordsCompleted = found }).WinPercText.Text);

    [Fact]
    public void Words_solved_with_seven_or_more_guesses_share_the_last_bar()
    {
        // Index 0 stands for one guess. The last two entries, 1 and 2 for seven and eight guesses,
        // add up to the 3 on the "7+" bar.
        var shown = Show(new LetrixBoardStats { WordsPlayed = 11, WordsCompleted = 11, CompletedGuessCounts = { 0, 2, 5, 1, 0, 0, 1, 2 } });
        _screen.Run(1);

        Assert.Equal(["0", "2", "5", "1", "0", "0", "3"], shown.BarItems.Select(bar => bar.GuessCountText.Text));
        Assert.Equal(["1", "2", "3", "4", "5", "6", "7+"], shown.BarItems.Select(bar => bar.GuessIndexText.Text));
        var heights = shown.BarItems.ConvertAll(bar => _screen.Do(() => bar.BarFill.Transform.Height));
        // The highest count, 5, fills its whole area, and a count of 0 still gets the minimum
        // height.
        Assert.Equal(_screen.Do(() => shown.BarItems[2].BarArea.Height), heights[2], 0.5f);
        Assert.Equal(shown.BarItems[0].MinBarHeight, heights[0], 0.5f);
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void Statistics_of_an_unplayed_board_show_zeros_and_hide_the_last_bar()
    {
        var shown = Show(null);

        Assert.Equal(("00:00:00", "0", "0%"), (shown.TimeBestText.Text, shown.PlayedText.Text, shown.WinPercText.Text));
        Assert.False(shown.BarItems[^1].SceneObject.ActiveSelf);
    }

    /// <summary>
    /// Null leaves the board without saved statistics, like one that was never played. Otherwise
    /// they must be stored before Setup, which gets only the board id and reads the rest from the
    /// player.
    /// </summary>
    private LetrixBoardStatsUI Show(LetrixBoardStats? stats) => _screen.Do(() =>
    {
        if (stats is not null)
        {
            GameState.Player.LetrixBoardStates[Board] = new LetrixBoardState { BoardStats = stats };
        }

        var shown = EngineApp.Current.Layouts.Create<LetrixBoardStatsDialog>("UI/Letrix/LetrixBoardStatsDialog", ServiceLocator.UI.SceneCanvas).BoardStatsUI;
        shown.Setup(Board, null);
        return shown;
    });
}
