namespace Studio.Game;

public sealed partial class MatchTuningComponent
{
    private const int PlainUndoCost = 20;

    /// <summary>What it costs to take back a bust, in gems, and whether a video may pay for it.</summary>
    /// <param name="pointsAtStake">What the turn was worth before the bust, with the dice that were selected.</param>
    /// <param name="undoCount">How often the player has taken one back in this turn.</param>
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
