namespace Studio.Game;

// The price of a task.
public sealed partial class TaskComponent
{
    /// <summary>Returns the price by resource. Items that aren't resources cost nothing.</summary>
    public IEnumerable<(int ItemEtid, int Amount)> GetCosts(Player player) => RequiredItems
        .Where(item => ET.Get(item.ItemEtid)?.Tags.Contains(EntityTag.Resource) == true)
        .GroupBy(item => item.ItemEtid, item => player.GetValueModifiedByEngagement(item.Amount, KnownETs.EngagementModDeocrationCost, "decoration_cost"))
        .Select(cost => (cost.Key, cost.Sum()));

    public bool Costs(int itemEtid) => RequiredItems.Any(item => item.ItemEtid == itemEtid);

    /// <summary>Returns true if the player has the required level and can pay the price.</summary>
    public bool CanBePaid(Player player, DateTime now) =>
        player.PlayerLevel >= RequiredLevel && GetCosts(player).All(cost => player.GetResourceValue(cost.ItemEtid, now, includeExpiring: true) >= cost.Amount);
}
