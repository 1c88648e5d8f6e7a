namespace Studio.Game;

public sealed partial class MatchTuningComponent
{
    private const int PlainUndoCost = 20;

    /// <summary>Returns the price for undoing a bust in gems, and whether the player can watch a video instead.</summary>
    /// <param name="pointsAtStake">The turn's score before the bust, including the selected dice.</param>
    /// <param name="undoCount">How many busts the player has already undone in this turn.</param>
    public (int Cost, bool CanRv) GetUndoPrice(int pointsAtStake, int undoCount)
    {
        var now = GameTime.Now;
        var price = ZomperUndoCosts.FirstOrDefault(c => ServiceLocator.Requirements.CheckRequirements(c.Requirements, GameState.Player, now));
        if (price is null)
        {
            return (PlainUndoCost, false);
        }

        return price.CostOverrides.FirstOrDefault(o => pointsAtStake >= o.MinScore && (o.MaxScore <= 0 || pointsAtStake <= o.MaxScore)) is { } fixedPrice
            ? (fixedPrice.Cost, fixedPrice.CanRv)
            : (price.Cost + (price.IncAmtEachUse * undoCount), false);
    }
}
