/*
 * Checks that the prize for a season leaderboard is paid to participants only, and just once. The
 * test sends commands straight to a player record, without screens or services, and compares the
 * reported grants with the balance.
 */
namespace Studio.Game.Tests;

public sealed class SeasonalLeaderboardTest : IDisposable
{
    private const int Season = 5;
    private readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task A_season_leaderboard_prize_is_paid_once()
    {
        Grant[] prize = [new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = PlayerGame.Coins, GrantAmount = 30 }];
        int coins = _game.Player.GetGems(_game.Now);

        // Players who don't take part get nothing, and the command must not fail.
        Assert.Empty((await SeasonalLeaderboardCommand.Create(SeasonalLeaderboardCommandType.Rewarded, Season, prize).Enqueue()).Given);
        var season = new SeasonalLeaderboardState { EventInstanceId = 7 };
        (_game.Player.SeasonalAchievementState ??= new()).Leaderboards.Add(Season, season);
        // Records the time of the automatic popup but must leave the prize unpaid, so that the
        // claims below still find something to pay.
        await SeasonalLeaderboardCommand.Create(SeasonalLeaderboardCommandType.AutoPop, Season).Enqueue();
        Assert.Equal((_game.Now, false), (season.LastAutopopped.ToDateTime(), season.IsRewarded));
        // The first claim pays 30 and the repeated one pays 0, yet both complete.
        foreach (int expected in new[] { 30, 0 })
        {
            var result = await SeasonalLeaderboardCommand.Create(SeasonalLeaderboardCommandType.Rewarded, Season, prize).Enqueue();
            Assert.Equal(expected, result.Given.Sum(grant => grant.GrantAmount));
        }

        Assert.Equal(coins + 30, _game.Player.GetGems(_game.Now));
    }
}
