namespace Studio.Game;

/// <summary>
/// Checks requirements whose values come from what the interface knows now, not from the player's record. So far that is one
/// thing: which events of the social service run.
/// </summary>
public sealed class ViewRequirementsManager : IGetRequirementsValue
{
    private static readonly Logger _log = Logger.For<ViewRequirementsManager>();

    /// <summary>Checks whether something is visible and unlocked. Without requirements it is.</summary>
    public RequirementResult CheckVisibleAndUnlocked(RequirementSet? set, Player player, DateTime currentTime) =>
        ServiceLocator.Requirements.CheckVisibleAndUnlocked(set, this, currentTime);

    /// <summary>How many events of the named template run; all of them when none is named.</summary>
    public int GetCurrentRequirementsValue(Requirement requirement, DateTime currentTime)
    {
        if (requirement.RequirementType != RequirementType.EventActiveRequirement)
        {
            _log.Error($"Unknown requirement type {requirement.RequirementType}");
            return 0;
        }

        string name = requirement.CheckSubject;
        return ServiceLocator.Events.GetActiveEvents().Count(evt => name.Length == 0 || evt.TemplateName == name);
    }
}
