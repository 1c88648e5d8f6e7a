using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's face in the frame of each league, the highest on top: how it looks to others who comes so far.</summary>
public sealed class LeagueDivisionView : Component
{
    public RecyclingList Scroller = null!;
    public LeagueDivisionLineItem PlayerCell = null!;

    /// <summary>The row of the tier that the player is in.</summary>
    public LeagueDivisionLineItem MyCell = null!;

    /// <summary>Shows a ladder, which begins at its foot, and goes to the player's tier.</summary>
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
