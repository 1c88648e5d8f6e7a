/*
 * Plays the race for 500 days at given hours and averages the gems. For each match the clock moves
 * to its time, a round is started, a win or a loss is scored and the rewards are claimed.
 */
namespace Studio.Game.Tests;

// Checks the value of the race.
public sealed partial class BalanceTest
{
    /// <summary>Each player plays eight matches a day, at these hours.</summary>
    [Theory]
    [InlineData(20, 20, 20, 20, 20, 20, 20, 20)]
    [InlineData(8, 8, 13, 13, 20, 20, 20, 20)]
    [InlineData(7, 9, 12, 12, 16, 19, 21, 21)]
    public async Task The_race_earns_about_two_gems_a_day_regardless_of_when_the_player_plays(params int[] hours)
    {
        const int days = 500;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 60 };
        var random = new Random(1);
        var midnight = GameTime.Now.Date;
        var won = new HashSet<int>();
        int gems = 0;
        for (int match = 0; match < days * hours.Length; match++)
        {
            // Match 9 of the second schedule falls on day 2 at 8:05. The five minutes per match
            // keep those of the same hour apart and in order.
            _game.Wait(midnight.AddDays(1 + (match / hours.Length)).AddHours(hours[match % hours.Length]).AddMinutes(match % hours.Length * 5) - GameTime.Now);
            await RaceModeStartRoundCommand.Create().Enqueue();
            await RaceModeScoreCommand.Create(random.Next(100) < 55 ? 1 : 0).Enqueue();
            // The tier is read before the claim, which may change it.
            int tier = RaceModeManager.GetState().TierIndex;
            var prize = (await RaceModeClaimRewardsCommand.Create().Enqueue()).Given;
            gems += prize.Sum(grant => grant.GrantAmount);
            // Adds the tier only if the claim paid something, so the last check requires prizes
            // from five different tiers.
            won.UnionWith(prize.Select(_ => tier));
        }

        Assert.InRange(gems / (double)days, 1.3, 2.7);
        Assert.Equal(5, won.Count);
    }
}
