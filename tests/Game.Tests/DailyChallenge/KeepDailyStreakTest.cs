using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>The offer to keep a streak of daily challenges after a missed day.</summary>
public sealed class KeepDailyStreakTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The dialog shows the days until the next golden chest, which comes every third day. The gems are only spent when the challenge starts, not
    /// here.
    /// </summary>
    [Theory]
    [InlineData(3, "3 days", "3 days away", 15, true)]
    [InlineData(3, "3 days", "3 days away", 14, false)]
    [InlineData(1, "1 day", "2 days away", 15, true)]
    [InlineData(5, "5 days", "1 day away", 15, true)]
    public async Task The_streak_can_be_kept_only_with_enough_gems(int streak, string days, string away, int gems, bool isKept)
    {
        _game.Do(() => GrantResourceCommand.Create(KnownETs.Gems, gems - GameState.Player.GetGems(GameTime.Now), "test", null).Enqueue().WrapErrors());
        var asked = _game.Do(() =>
        {
            WinStreakScenes.PrepareChallenge(15);
            return new DailyChallengeKeepStreakDialogParameters { WinStreak = streak }.Open();
        });
        _game.Run(1);
        Assert.Equal((days, away), (_game.Text("StreakText"), _game.Text("DaysAwayText")));
        _game.Tap("CoinButtonContainer", times: 2);
        _game.Run(1);
        Assert.Equal((isKept, gems), (asked.IsCompleted && await asked, GameState.Player.GetGems(GameTime.Now)));
        Assert.Empty(_game.Errors);
    }
}
