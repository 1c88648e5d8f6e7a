namespace Studio.Game;

/// <summary>Checks requirements. By default, it uses the current player record and the current time. Results aren't cached.</summary>
public sealed partial class RequirementManager
{
    private static readonly Logger _log = Logger.For<RequirementManager>();

    /// <summary>Returns whether a feature is visible and unlocked for the player. Fails if it doesn't exist in the content.</summary>
    public RequirementResult CheckFeature(int entityTemplateId) =>
        GameState.Player.EntityTemplateManager.FindEntityTemplate(entityTemplateId)?.Components?.Feature is { } feature
            ? CheckVisibleAndUnlocked(feature)
            : new RequirementResult();

    public RequirementResult CheckVisibleAndUnlocked(IHasRequirements set) => CheckVisibleAndUnlocked(set, GameState.Player, GameTime.Now);

    public RequirementResult CheckVisibleAndUnlocked(IHasRequirements set, IGetRequirementsValue provider, DateTime currentTime) =>
        CheckVisibleAndUnlocked(set.GetRequirements(), provider, currentTime);

    public RequirementResult CheckVisibleAndUnlocked(RequirementSet? set, IGetRequirementsValue provider, DateTime currentTime) =>
        CheckVisibility(set, provider, currentTime) is { Successful: false } invisible ? invisible : CheckUnlock(set, provider, currentTime);

    public RequirementResult CheckVisibility(IHasRequirements set) => CheckVisibility(set, GameState.Player, GameTime.Now);

    public RequirementResult CheckVisibility(IHasRequirements set, IGetRequirementsValue provider, DateTime currentTime) =>
        CheckVisibility(set.GetRequirements(), provider, currentTime);

    public RequirementResult CheckVisibility(RequirementSet? set, IGetRequirementsValue provider, DateTime currentTime) =>
        CheckRequirements(set?.Visible, provider, currentTime);

    public RequirementResult CheckUnlock(IHasRequirements set) => CheckUnlock(set, GameState.Player, GameTime.Now);

    public RequirementResult CheckUnlock(IHasRequirements set, IGetRequirementsValue provider, DateTime currentTime) =>
        CheckUnlock(set.GetRequirements(), provider, currentTime);

    public RequirementResult CheckUnlock(RequirementSet? set, IGetRequirementsValue provider, DateTime currentTime) =>
        CheckRequirements(set?.Unlock, provider, currentTime);

    public RequirementResult CheckCost(IHasRequirements set) => CheckCost(set, GameState.Player, GameTime.Now);

    public RequirementResult CheckCost(IHasRequirements set, IGetRequirementsValue provider, DateTime currentTime) =>
        CheckCost(set.GetRequirements(), provider, currentTime);

    public RequirementResult CheckCost(RequirementSet? set, IGetRequirementsValue provider, DateTime currentTime) =>
        CheckRequirements(set?.Cost, provider, currentTime);

    public RequirementResult CheckSkip(IHasRequirements set) => CheckSkip(set, GameState.Player, GameTime.Now);

    public RequirementResult CheckSkip(IHasRequirements set, IGetRequirementsValue provider, DateTime currentTime) =>
        CheckSkip(set.GetRequirements(), provider, currentTime);

    /// <summary>Unlike the other checks, this fails if there are no requirements, because nothing is skipped by default.</summary>
    public RequirementResult CheckSkip(RequirementSet? set, IGetRequirementsValue provider, DateTime currentTime) =>
        set?.Skip.Count > 0 ? CheckRequirements(set.Skip, provider, currentTime) : new RequirementResult();

    /// <summary>Checks requirements in order, and stops at the first that fails. Succeeds if there are none.</summary>
    public RequirementResult CheckRequirements(IList<Requirement>? requirements, IGetRequirementsValue provider, DateTime currentTime)
    {
        for (int i = 0; i < requirements?.Count; i++)
        {
            if (!CheckRequirement(requirements[i], provider, currentTime))
            {
                return new RequirementResult { FirstFailedRequirement = requirements[i] };
            }
        }

        return new RequirementResult { Successful = true };
    }

    public bool CheckRequirement(Requirement? requirement, IGetRequirementsValue provider, DateTime currentTime) =>
        requirement?.RequirementType switch
        {
            null or RequirementType.TrueRequirement => true,
            RequirementType.Unachieveable => false,
            RequirementType.ApplicationVersionRequirement => CheckVersionRequirement(requirement, provider, currentTime),
            _ => Compare(
                GetCheckType(requirement),
                provider.GetCurrentRequirementsValue(requirement, currentTime).CompareTo(GetDesiredValue(requirement))),
        };

    /// <summary>Compares the app version with the one in the requirement. Fails if that version is invalid.</summary>
    public bool CheckVersionRequirement(Requirement requirement, IGetRequirementsValue provider, DateTime currentTime)
    {
        var wanted = ApplicationVersion.Parse(requirement.CheckSubject);
        var current = Environment.Current.AppVersion;
        return wanted.IsValid && Compare(GetCheckType(requirement), current.IsExactly(wanted) ? 0 : current.IsAfter(wanted) ? 1 : -1);
    }

    /// <summary>
    /// Gets the value of requirements that combine others, which is 1 if they are met, otherwise 0. Every value provider must call this first.
    /// </summary>
    /// <returns>False if it is another type of requirement.</returns>
    public static bool GenericGetCurrentRequirementsValue(
        Requirement requirement, DateTime currentTime, IGetRequirementsValue provider, out int currVal)
    {
        bool Passes(Requirement operand) => ServiceLocator.Requirements.CheckRequirement(operand, provider, currentTime);

        var operands = requirement.SubRequirements;
        bool? isMet = requirement.RequirementType switch
        {
            RequirementType.AndRequirement => operands.All(Passes),
            RequirementType.OrRequirement => operands.Count == 0 || operands.Any(Passes),
            RequirementType.NotRequirement => operands.Count > 0 && !operands.Any(Passes),
            _ => null,
        };
        currVal = isMet == true ? 1 : 0;
        return isMet.HasValue;
    }

    public RequirementCheckType GetCheckType(Requirement requirement) => requirement.CheckType;

    public int GetDesiredValue(Requirement requirement) => requirement.CheckAmount;

    /// <param name="checkType">The comparison operator.</param>
    /// <param name="order">Negative, 0 or positive if the value is less than, equal to or greater than the required one.</param>
    private static bool Compare(RequirementCheckType checkType, int order)
    {
        switch (checkType)
        {
            case RequirementCheckType.EqualTo:
                return order == 0;
            case RequirementCheckType.LessThan:
                return order < 0;
            case RequirementCheckType.LessThanOrEqualTo:
                return order <= 0;
            case RequirementCheckType.GreaterThan:
                return order > 0;
            case RequirementCheckType.GreaterThanOrEqualTo:
                return order >= 0;
            case RequirementCheckType.NotEqualTo:
                return order != 0;
            default:
                _log.Error($"Unknown requirement type {checkType}");
                return false;
        }
    }
}
