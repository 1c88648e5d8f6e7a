namespace Studio.Game.Tests;

// Checks the value of win streaks.
public sealed partial class BalanceTest
{
    /// <summary>Bots are tuned so that long streaks are rare.</summary>
    [Fact]
    public async Task Win_streaks_earn_two_to_three_gems_a_day()
    {
        const int days = 150;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        int worth = 0;
        for (int match = 0; match < days * 8; match++)
        {
            worth += (await (await SensiblePlayer.StartMatch()).PlayMatch()).Brought.StreakPrize.Sum(Worth);
        }

        Assert.InRange(worth / (double)days, 2, 3.2);
    }
}
