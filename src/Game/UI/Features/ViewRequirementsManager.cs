namespace Studio.Game;

/// <summary>Checks requirements whose values come from what the interface knows now, not from the player's record.</summary>
public sealed class ViewRequirementsManager : IGetRequirementsValue
{
    private static readonly Logger _log = Logger.For<ViewRequirementsManager>();

    public RequirementResult CheckVisibleAndUnlocked(RequirementSet? set, Player player, DateTime currentTime) =>
        ServiceLocator.Requirements.CheckVisibleAndUnlocked(set, this, currentTime);

    public int GetCurrentRequirementsValue(Requirement requirement, DateTime currentTime)
    {
        // No event runs yet.
        if (requirement.RequirementType != RequirementType.EventActiveRequirement)
        {
            _log.Error($"Unknown requirement type {requirement.RequirementType}");
        }

        return 0;
    }
}
