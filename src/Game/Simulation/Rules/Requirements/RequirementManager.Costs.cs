namespace Studio.Game;

public sealed partial class RequirementManager
{
    /// <summary>
    /// Takes the resources that a list of costs names from the current player, or nothing when one is short. Each cost is compared
    /// with the whole balance.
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
