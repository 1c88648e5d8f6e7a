namespace Studio.Game;

// What a task costs.
public sealed partial class TaskComponent
{
    /// <summary>What the player pays, by its resource. What is no resource costs nothing.</summary>
    public IEnumerable<(int ItemEtid, int Amount)> GetCosts(Player player) => RequiredItems
        .Where(item => ET.Get(item.ItemEtid)?.Tags.Contains(EntityTag.Resource) == true)
        .GroupBy(item => item.ItemEtid, item => player.GetValueModifiedByEngagement(item.Amount, KnownETs.EngagementModDeocrationCost, "decoration_cost"))
        .Select(cost => (cost.Key, cost.Sum()));

    public bool Costs(int itemEtid) => RequiredItems.Any(item => item.ItemEtid == itemEtid);

    /// <summary>The player has the level that it takes, and all that it costs.</summary>
    public bool CanBePaid(Player player, DateTime now) =>
        player.PlayerLevel >= RequiredLevel && GetCosts(player).All(cost => player.GetResourceValue(cost.ItemEtid, now, includeExpiring: true) >= cost.Amount);
}
