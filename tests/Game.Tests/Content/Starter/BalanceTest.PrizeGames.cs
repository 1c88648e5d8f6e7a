/*
 * Compares prize wheels, scratch cards and prize flights by their expected value in gems. Wheels,
 * cards and single flights are calculated from their configured chances, with Worth converting
 * each grant. Bought flights are played through the commands instead, because retries and repeated
 * flights have costs that depend on the state of the game.
 */
namespace Studio.Game.Tests;

// Checks the value of wheel spins and scratch cards.
public sealed partial class BalanceTest
{
    [Theory]
    [InlineData(KnownETs.DefaultPrizeWheel, 5.5, 6.5)]
    [InlineData(KnownETs.PrizeWheelVariantNormal, 5.5, 6.5)]
    [InlineData(KnownETs.PrizeWheelGameFinished, 5.5, 6.5)]
    [InlineData(KnownETs.FeaturePrizeWheel, 9, 11)]
    [InlineData(KnownETs.PrizeWheelVariantHighCpm, 9, 11)]
    public void A_prize_wheel_spin_for_a_video_is_worth_about_6_or_10_gems(int wheel, double least, double most)
    {
        var wedges = WedgesOf(wheel);
        Assert.Equal(8, wedges.Count);
        // The sum isn't divided by a total, so the chances are taken as fractions of 1.
        Assert.InRange(wedges.Sum(wedge => wedge.Chance * Worth(wedge.Grant)), least, most);
        Assert.Equal(KnownETs.ResourceUndoPowerUp, Assert.Single(wedges, wedge => wedge.FirstSpinReward).Grant.GrantSubjectId);
    }

    [Theory]
    [InlineData(KnownETs.PrizeWheelIapNonPayer, KnownETs.IapPrizeWheelNonPayer)]
    [InlineData(KnownETs.PrizeWheelIapPayer, KnownETs.IapPrizeWheelPayer)]
    public void A_paid_wheel_spin_is_worth_twice_its_price_on_average_and_never_less_than_its_price(int wheel, int product)
    {
        double gems = ET.Get(product)!.Components.Iap.MsrpPennies * GemsPerPenny;
        // A prize may fall short of the price by one gem, which leaves room for rounding.
        Assert.All(WedgesOf(wheel), wedge => Assert.True(Worth(wedge.Grant) >= gems - 1, $"{wedge.Grant}"));
        Assert.InRange(WedgesOf(wheel).Sum(wedge => wedge.Chance * Worth(wedge.Grant)) / gems, 1.9, 2.1);
    }

    [Fact]
    public void A_scratch_card_is_worth_5_to_7_gems()
    {
        var rewards = ET.Get(KnownETs.FeatureScratchCard)!.Components.ScratchCard.Rewards;
        Assert.Equal(6, rewards.Count);
        Assert.InRange(rewards.Sum(reward => reward.Chance * Worth(reward.Grant)), 5, 7);
    }

    /// <summary>Stopping at the first jackpot is worth as much as going on to the last one.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void A_pick_a_prize_flight_earns_about_two_and_a_half_gems_wherever_the_player_stops(int stages)
    {
        // One variable is the chance to get through the stages so far, the other the average pot
        // by then. A crash loses the pot, so their product is the expected gain.
        double arrives = 1, pot = 0;
        foreach (var stage in ET.Get(KnownETs.FeaturePickPrize)!.Components.PickPrize.Stages.Take(stages))
        {
            var outcomes = Assert.Single(stage.Loot.Rolls).Outcomes;
            // Dividing by 200 takes the mean of two percentages and makes it a fraction: 10 and 20
            // leave a chance of 0.85 to go on.
            arrives *= 1 - (stage.MinLoseChance + stage.MaxLoseChance) / 200.0;
            // Weights are relative: prizes worth 2 and 10 with weights 3 and 1 average 4.
            pot += outcomes.Sum(outcome => outcome.Weight * Worth(outcome.Grants[0])) / (double)outcomes.Sum(outcome => outcome.Weight);
        }

        Assert.InRange(arrives * pot, 2.3, 2.7);
    }

    /// <summary>Saving the pot and buying more flights are just for fun, and must not be a cheap way to buy gems or levels.</summary>
    [Fact]
    public async Task Buying_prize_flights_loses_gems_and_gives_no_more_XP_than_winning_a_match()
    {
        const int days = 60;
        const int flightsADay = 5;
        const int gemsPerTicket = 3;
        // Values 150 XP at 5 gems, so that both kinds of gain can be added up.
        const double gemsPerExperience = 5 / 150.0;
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        var game = ServiceLocator.PickPrize = new();
        int gems = 0;
        int experience = 0;
        for (int flight = 0; flight < days * flightsADay; flight++)
        {
            while (!game.IsComplete)
            {
                await PickPrizeCommand.Create(KnownETs.FeaturePickPrize, game.GetState().Stage).Enqueue();
                // A lost stage is paid for and the flight goes on, so each flight reaches its end.
                // The cost is read before the command, which may change the state it depends on.
                if (game.GetState().Lost)
                {
                    gems -= game.GetRetryCoinCost();
                    await PickPrizeRetryCommand.Create(KnownETs.FeaturePickPrize, 0).Enqueue();
                }
            }

            var pot = (await PickPrizeExitCommand.Create(KnownETs.FeaturePickPrize).Enqueue()).Given;
            gems += pot.Sum(Worth);
            experience += pot.Where(prize => prize.GrantSubjectId == KnownETs.Xp).Sum(prize => prize.GrantAmount);
            // After the fifth flight the player waits for the next day instead of paying, so four
            // of five flights are bought.
            if (flight % flightsADay == flightsADay - 1)
            {
                _game.Wait(TimeSpan.FromDays(1));
            }
            else
            {
                gems -= game.GetPlayAgainCoinCost() * gemsPerTicket;
                await PickPrizePlayAgainCommand.Create(KnownETs.FeaturePickPrize, 0).Enqueue();
            }
        }

        Assert.True(gems + experience * gemsPerExperience < 0, $"Flights bring {gems} gems and {experience} XP");
        // The integer division rounds the average XP of a flight down. The upper limit is what a
        // classic match pays for a win.
        Assert.InRange(experience / (days * flightsADay), 5, _game.MatchTuning("classic").WinRewards.Single(reward => reward.GrantSubjectId == KnownETs.Xp).GrantAmount);
    }

    private List<PrizeWheelItem> WedgesOf(int wheel) => ET.Get(wheel)!.Components.PrizeWheel.GetPrizeWheelItems(_game.Player, GameTime.Now);
}
