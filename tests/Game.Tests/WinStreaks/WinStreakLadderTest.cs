/*
 * Checks the streak prizes granted with a finished match and the commands that restore a lost
 * streak. The tests overwrite PlayerStats of the player in _game, then run a match or enqueue
 * commands and compare gems and streak counters. The static ServiceLocator answers for the same
 * game, so _game must exist before it is used.
 */
namespace Studio.Game.Tests;

/// <summary>The rules of win streaks: their prizes, and the price for keeping them.</summary>
public sealed class WinStreakLadderTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>The content defines prizes for 3, 5 and 10 wins.</summary>
    [Theory]
    [InlineData(1, 5, new[] { 3 })]
    [InlineData(8, 20, new[] { 10, 15, 20 })]
    [InlineData(11, 14, new int[0])]
    [InlineData(20, 8, new int[0])]
    public void The_last_win_streak_prize_repeats_every_five_wins(int from, int to, int[] expected)
    {
        // From 8 to 20 the result is 10, 15 and 20, with the last prize's amount of 20 repeated. A
        // range that runs backwards, such as 20 to 8, gives an empty list.
        var rewards = ServiceLocator.WinStreakLadder.GetWinStreakRewards(from, to);
        Assert.Equal(expected, rewards.Select(reward => reward.TargetWinStreak));
        Assert.All(rewards.Where(reward => reward.TargetWinStreak >= 10), reward => Assert.Equal(20, reward.Rewards[0].GrantAmount));
    }

    /// <summary>If the game is killed, either the match and its prize are both saved, or neither.</summary>
    [Theory]
    [InlineData(2, 20, 5050, 3)]
    [InlineData(14, 20, 5050, 20)]
    [InlineData(3, 20, 5050, 0)]
    [InlineData(2, 2, 5050, 0)]
    [InlineData(2, 20, 4000, 0)]
    [InlineData(3, 20, 5000, 0)]
    public async Task The_win_streak_prize_is_saved_together_with_the_match(int streak, int played, int points, int prize)
    {
        _game.Player.PlayerStats = new() { GamesPlayed = played, CurrentWinStreak = streak };
        var handler = (await SensiblePlayer.StartMatch()).Handler;
        // Gems and save version are noted after the turn, so what the turn itself saves isn't
        // counted below.
        await handler.SubmitPlayerTurn(points, [], 5000);
        (int gems, int saved) = (_game.Gems, _game.Player.SaveVersion);

        var end = await handler.ProcessMatchEnd();
        // Exactly one new version means that match and prize went into the same save.
        Assert.Equal(saved + 1, _game.Player.SaveVersion);
        Assert.Equal(prize, end.Brought.StreakPrize.Sum(grant => grant.GrantAmount));
        // Subtracting the ordinary gem grants of the match leaves the prize: a win at streak 14
        // makes 15 and pays 20.
        Assert.Equal(prize, _game.Gems - gems - end.grants!.Where(grant => grant.GrantSubjectId == KnownETs.Gems).Sum(grant => grant.GrantAmount));
        // Processing the same match end again must not bring the prize a second time.
        Assert.Empty((await handler.ProcessMatchEnd()).Brought.StreakPrize);
    }

    [Fact]
    public async Task Buying_back_a_lost_win_streak_is_charged_only_once()
    {
        var stats = _game.Player.PlayerStats = new() { PrevWinStreak = 7 };
        int gems = _game.Gems;
        // Both commands are queued before either is awaited, like a double tap. The price of 30
        // may be taken once.
        await Task.WhenAll(KeepLadderWinStreakCommand.Create(7, 30).Enqueue(), KeepLadderWinStreakCommand.Create(7, 30).Enqueue());
        Assert.Equal((gems - 30, 7, 6), (_game.Gems, stats.CurrentWinStreak, stats.PrevWinStreak));

        // Another match that timed out together with the first one is counted later.
        _game.Player.BreakWinStreak((long)GameTime.Now.AddDays(-1).ToUnixTime());
        // The break is dated yesterday, before the streak was bought back, so it must not end the
        // restored streak.
        Assert.Equal(7, stats.CurrentWinStreak);

        (stats.CurrentWinStreak, stats.PrevWinStreak) = (0, 4);
        // A price of zero restores the streak and leaves the gems as they were.
        await KeepStreakCommand.Create(4, 0).Enqueue();
        Assert.Equal((gems - 30, 4, 0), (_game.Gems, stats.CurrentWinStreak, stats.PrevWinStreak));
    }
}
