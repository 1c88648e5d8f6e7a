/*
 * Builds requirements from raw JSON dictionaries. The two Parse overloads call each other: the
 * list version parses each entry with the single version, which passes nested lists back to it,
 * one level of recursion per level of nesting. An invalid entry costs only itself, as the list
 * version leaves it out and carries on.
 */
namespace Studio.Game;

/// <summary>A comparison of a value with an amount.</summary>
public sealed partial class Requirement
{
    private static readonly Logger _log = Logger.For<Requirement>();

    /// <summary>Parses a requirement from the JSON format of the game's services. Logs an error and returns null if it is invalid.</summary>
    public static Requirement? Parse(Dictionary<string, object?> rawRequirement)
    {
        if (rawRequirement.SafeGetString("requirementType") is not { Length: > 0 } typeName)
        {
            _log.Error("Failed to parse requirement - missing requirement type");
            return null;
        }

        if (!Enum.TryParse(typeName, out RequirementType type))
        {
            _log.Error($"Failed to parse req type - unknown {typeName}");
            return null;
        }

        if (rawRequirement.SafeGetString("checkType") is not { Length: > 0 } checkName)
        {
            _log.Error("Failed to parse requirement - missing check type");
            return null;
        }

        if (!Enum.TryParse(checkName, out RequirementCheckType checkType))
        {
            _log.Error($"Failed to parse check type - unknown {checkName}");
            return null;
        }

        var requirement = new Requirement
        {
            RequirementType = type,
            CheckType = checkType,
            CheckSubject = rawRequirement.SafeGetString("checkSubject")!,
            CheckAmount = rawRequirement.SafeGetInt("checkAmount"),
        };
        // Needs CheckSubject, so it runs after the initializer. A name that isn't found is logged
        // but doesn't make the requirement invalid.
        requirement.FindSubject();
        // Nested requirements are optional, and a value that isn't a list is ignored. If a nested
        // entry is invalid, the parent is still returned, with fewer operands.
        if (rawRequirement.GetValueOrDefault("subRequirements") is List<object?> operands)
        {
            requirement.SubRequirements.Add(Parse(operands));
        }

        return requirement;
    }

    /// <summary>Parses a list of requirements. Invalid ones are logged and skipped.</summary>
    public static List<Requirement> Parse(List<object?> rawRequirements)
    {
        List<Requirement> requirements = [];
        foreach (object? raw in rawRequirements)
        {
            if (raw is not Dictionary<string, object?> rawRequirement)
            {
                _log.Error("Requirement was not an object");
            }
            else if (Parse(rawRequirement) is { } requirement)
            {
                requirements.Add(requirement);
            }
        }

        return requirements;
    }

    /// <summary>Sets the template id, because services identify templates by name.</summary>
    private void FindSubject()
    {
        // Only subjects with the prefix "e_" are looked up as template names, so "e_sword" is and
        // "gold" isn't. Without a loaded player there is nothing to search, and CheckSubjectId
        // keeps its default.
        if (GameState.Player is not { } player || !CheckSubject.StartsWith("e_", StringComparison.Ordinal))
        {
            return;
        }

        if (player.GetEntityTemplateByNameThisIsExpensive(CheckSubject) is { } subject)
        {
            CheckSubjectId = subject.EntityTemplateId;
        }
        else
        {
            _log.Error($"Failed to find entity template by name {CheckSubject}");
        }
    }
}
