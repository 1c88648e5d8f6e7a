namespace Studio.Game.Tests;

// What a spin and a scratch card are worth.
public sealed partial class BalanceTest
{
    [Theory]
    [InlineData(KnownETs.DefaultPrizeWheel, 5.5, 6.5)]
    [InlineData(KnownETs.PrizeWheelVariantNormal, 5.5, 6.5)]
    [InlineData(KnownETs.PrizeWheelGameFinished, 5.5, 6.5)]
    [InlineData(KnownETs.FeaturePrizeWheel, 9, 11)]
    [InlineData(KnownETs.PrizeWheelVariantHighCpm, 9, 11)]
    public void A_spin_for_a_video_is_worth_a_little_more_than_the_gems_of_one(int wheel, double least, double most)
    {
        var wedges = WedgesOf(wheel);
        Assert.Equal(8, wedges.Count);
        Assert.InRange(wedges.Sum(wedge => wedge.Chance * Worth(wedge.Grant)), least, most);
        Assert.Equal(KnownETs.ResourceUndoPowerUp, Assert.Single(wedges, wedge => wedge.FirstSpinReward).Grant.GrantSubjectId);
    }

    [Theory]
    [InlineData(KnownETs.PrizeWheelIapNonPayer, KnownETs.IapPrizeWheelNonPayer)]
    [InlineData(KnownETs.PrizeWheelIapPayer, KnownETs.IapPrizeWheelPayer)]
    public void A_bought_spin_is_never_worth_less_than_gems_for_that_money_and_on_average_twice_as_much(int wheel, int product)
    {
        double gems = ET.Get(product)!.Components.Iap.MsrpPennies * GemsPerPenny;
        Assert.All(WedgesOf(wheel), wedge => Assert.True(Worth(wedge.Grant) >= gems - 1, $"{wedge.Grant}"));
        Assert.InRange(WedgesOf(wheel).Sum(wedge => wedge.Chance * Worth(wedge.Grant)) / gems, 1.9, 2.1);
    }

    [Fact]
    public void A_scratch_card_is_worth_a_video()
    {
        var rewards = ET.Get(KnownETs.FeatureScratchCard)!.Components.ScratchCard.Rewards;
        Assert.Equal(6, rewards.Count);
        Assert.InRange(rewards.Sum(reward => reward.Chance * Worth(reward.Grant)), 5, 7);
    }

    /// <summary>The first jackpot and the last one are as good a place to stop.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void A_flight_brings_two_and_a_half_gems_wherever_it_ends(int stages)
    {
        double arrives = 1, pot = 0;
        foreach (var stage in ET.Get(KnownETs.FeaturePickPrize)!.Components.PickPrize.Stages.Take(stages))
        {
            var outcomes = Assert.Single(stage.Loot.Rolls).Outcomes;
            arrives *= 1 - (stage.MinLoseChance + stage.MaxLoseChance) / 200.0;
            pot += outcomes.Sum(outcome => outcome.Weight * Worth(outcome.Grants[0])) / (double)outcomes.Sum(outcome => outcome.Weight);
        }

        Assert.InRange(arrives * pot, 2.3, 2.7);
    }

    private List<PrizeWheelItem> WedgesOf(int wheel) => ET.Get(wheel)!.Components.PrizeWheel.GetPrizeWheelItems(_game.Player, GameTime.Now);
}
