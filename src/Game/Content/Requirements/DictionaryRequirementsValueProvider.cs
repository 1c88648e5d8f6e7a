/*
 * Answers requirement values from a dictionary, after RequirementManager's generic lookup has had
 * the first try. The dictionary serves only DictionaryCheckRequirement, with CheckSubject as the
 * key, and other types left over are logged and give 0.
 */
namespace Studio.Game;

/// <summary>Provides requirement values from a dictionary instead of the player record, for example those of an event action.</summary>
public sealed class DictionaryRequirementsValueProvider(IReadOnlyDictionary<string, int> dictionary) : IGetRequirementsValue
{
    private static readonly Logger _log = Logger.For<DictionaryRequirementsValueProvider>();

    public int GetCurrentRequirementsValue(Requirement requirement, DateTime currentTime)
    {
        if (RequirementManager.GenericGetCurrentRequirementsValue(requirement, currentTime, this, out int value))
        {
            return value;
        }

        if (requirement.RequirementType != RequirementType.DictionaryCheckRequirement)
        {
            _log.Error($"Unknown requirement type {requirement.RequirementType}");
            return 0;
        }

        if (!dictionary.TryGetValue(requirement.CheckSubject, out value))
        {
            // TryGetValue has set the value to 0, so a missing subject is logged and then counts
            // as 0.
            _log.Error($"Dictionary missing requirement check subject {requirement.CheckSubject}");
        }

        return value;
    }
}
