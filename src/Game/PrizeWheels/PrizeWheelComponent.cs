namespace Studio.Game;

/// <summary>What stands on a prize wheel, and where it stops.</summary>
public sealed partial class PrizeWheelComponent
{
    /// <summary>The wedges, clockwise: the same for the same content and player at the same time, whoever asks.</summary>
    public List<PrizeWheelItem> GetPrizeWheelItems(Player player, DateTime now)
    {
        bool IsOpen(PrizeWheelItem item) => ServiceLocator.Requirements.CheckRequirements(item.Requirements, player, now);
        return PickAllInOrder ? [.. Tables.SelectMany(table => table.Items.Take(Picks)).Where(IsOpen)] : new WedgeDraw(this, IsOpen).Wedges;
    }

    public static int ChooseWinningPrize(Player player, IEnumerable<PrizeWheelItem> wedges) => PrizeDraw.Choose(player, wedges.Select(wedge => wedge.Chance));
}
