namespace Studio.Game;

/// <summary>The stages of a run, and what more runs and second chances cost.</summary>
public sealed partial class PickPrizeComponent
{
    public int GetRetryCost(PickPrizeState run) => PriceFor(RetryCosts, run.RetryCount);

    public int GetPlayAgainCost(PickPrizeState run) => PriceFor(PlayAgainCosts, run.CompletedCount);

    /// <summary>The first price that reaches to the count, or else the last one.</summary>
    private static int PriceFor(IList<PickPrizePlayCost> prices, int count) => (prices.FirstOrDefault(price => price.Value >= count) ?? prices[^1]).Cost;
}
