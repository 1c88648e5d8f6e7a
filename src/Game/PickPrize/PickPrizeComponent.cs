namespace Studio.Game;

/// <summary>The stages of a run, and the prices of further runs and second chances.</summary>
public sealed partial class PickPrizeComponent
{
    public int GetRetryCost(PickPrizeState run) => PriceFor(RetryCosts, run.RetryCount);

    public int GetPlayAgainCost(PickPrizeState run) => PriceFor(PlayAgainCosts, run.CompletedCount);

    /// <summary>Returns the first price whose limit covers the count, or the last one.</summary>
    private static int PriceFor(IList<PickPrizePlayCost> prices, int count) => (prices.FirstOrDefault(price => price.Value >= count) ?? prices[^1]).Cost;
}
