namespace Studio.Game.Tests;

public sealed class RankingChallengeWeekTest
{
    /// <summary>The services may know the player on a day, but not in the week that it belongs to.</summary>
    [Theory]
    [InlineData(-1, 2)]
    [InlineData(2, -1)]
    public void The_daily_and_weekly_prizes_are_each_paid_once_in_either_order(int first, int second)
    {
        using var game = new ScreenGame();
        var player = GameState.Player;
        RankingDay.Open(player, 900, 2, 1000).Daily!.BestScore = 5000;
        RankingDay.Open(player, 900, 3, 1001);
        int gems = player.GetGems(GameTime.Now);
        int[] settled = [first, first, second, second];
        Assert.All(settled, day => game.Do(() => RankingChallengeEventOverCommand.Create(900, day, [Grant.OfResource(KnownETs.Gems, 5)], rank: 1).Enqueue().WrapErrors()));
        Assert.Equal((gems + 10, 0), (player.GetGems(GameTime.Now), player.RankingChallengeStates.Count));
    }
}
