using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the player's avatar with the frame of each tier, the highest at the top, as others would see it.</summary>
public sealed class LeagueDivisionView : Component
{
    public RecyclingList Scroller = null!;
    public LeagueDivisionLineItem PlayerCell = null!;

    /// <summary>The row for the player's own tier.</summary>
    public LeagueDivisionLineItem MyCell = null!;

    /// <summary>Shows the tiers, which are passed from the lowest to the highest, and scrolls to the player's own.</summary>
    public void RenderDivisions(IEnumerable<LeagueTier> tiers)
    {
        var rows = tiers.Reverse().ToList();
        var mine = ServiceLocator.Leagues.CurrentTier;
        Scroller.Show(rows, tier => tier == mine ? MyCell : PlayerCell, static (row, tier) => row.Show(tier));
        if (mine is not null)
        {
            Scroller.JumpTo(rows.IndexOf(mine), 0.5f, 0.5f);
        }
    }
}
