namespace Studio.Game;

/// <summary>The prizes on a wheel.</summary>
public sealed partial class PrizeWheelComponent
{
    /// <summary>Returns the wedges clockwise. The result only depends on the content, the player and the time.</summary>
    public List<PrizeWheelItem> GetPrizeWheelItems(Player player, DateTime now)
    {
        bool IsOpen(PrizeWheelItem item) => ServiceLocator.Requirements.CheckRequirements(item.Requirements, player, now);
        return PickAllInOrder ? [.. Tables.SelectMany(table => table.Items.Take(Picks)).Where(IsOpen)] : new WedgeDraw(this, IsOpen).Wedges;
    }

    public static int ChooseWinningPrize(Player player, IEnumerable<PrizeWheelItem> wedges) => PrizeDraw.Choose(player, wedges.Select(wedge => wedge.Chance));
}
