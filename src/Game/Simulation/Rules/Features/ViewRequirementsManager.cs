namespace Studio.Game;

/// <summary>
/// Checks requirements that depend on the current state of the user interface instead of the player record. At the moment, these are only the active
/// events of the social service.
/// </summary>
public sealed class ViewRequirementsManager : IGetRequirementsValue
{
    private static readonly Logger _log = Logger.For<ViewRequirementsManager>();

    /// <summary>Returns whether the requirements for being visible and unlocked are met. Always succeeds if there are none.</summary>
    public RequirementResult CheckVisibleAndUnlocked(RequirementSet? set, Player player, DateTime currentTime) =>
        ServiceLocator.Requirements.CheckVisibleAndUnlocked(set, this, currentTime);

    /// <summary>Returns the number of active events of the given template, or of all events if none is given.</summary>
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
