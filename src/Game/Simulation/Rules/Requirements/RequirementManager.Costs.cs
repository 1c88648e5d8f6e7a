namespace Studio.Game;

public sealed partial class RequirementManager
{
    /// <summary>
    /// Deducts a list of resource costs from the current player. If any of them can't be afforded, deducts nothing and returns false. Each cost is
    /// checked separately against the full balance.
    /// </summary>
    public bool AssessCosts(IList<Requirement> costs, Dictionary<StatsProp, object?>? additionalStatsProps)
    {
        var player = GameState.Player;
        var now = GameTime.Now;
        var resources = costs.Where(c => c.RequirementType == RequirementType.ResourceRequirement).ToList();
        foreach (var cost in resources)
        {
            int have = player.GetResourceValue(cost.CheckSubjectId, now, includeExpiring: true);
            if (have < cost.CheckAmount)
            {
                _log.Error($"Failed to assess costs for {cost.CheckSubjectId} wanted {cost.CheckAmount} but only have {have}");
                return false;
            }
        }

        foreach (var cost in resources)
        {
            var context = new GrantContext(GrantContextType.ResourceRequirement, additionalStatsProps);
            player.GrantResource(cost.CheckSubjectId, -cost.CheckAmount, now, context);
        }

        return true;
    }
}
