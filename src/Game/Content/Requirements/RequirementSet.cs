using Google.Protobuf.Collections;

namespace Studio.Game;

/// <summary>The requirements of a content item, grouped by what they control.</summary>
public sealed partial class RequirementSet
{
    /// <summary>Parses a set from the JSON format of the game's services. Missing or invalid lists stay empty.</summary>
    public static RequirementSet Parse(Dictionary<string, object?> raw)
    {
        var set = new RequirementSet();
        ParseRequirements(raw, set.Advance, "Advance");
        ParseRequirements(raw, set.Unlock, "Unlock");
        ParseRequirements(raw, set.Visible, "Visible");
        ParseRequirements(raw, set.Skip, "Skip");
        ParseRequirements(raw, set.Cost, "Cost");
        return set;
    }

    /// <summary>Replaces one list of a set with the parsed list under a key, if there is one.</summary>
    public static void ParseRequirements(Dictionary<string, object?> raw, RepeatedField<Requirement> field, string key)
    {
        if (raw.GetValueOrDefault(key) is List<object?> requirements)
        {
            field.Clear();
            field.Add(Requirement.Parse(requirements));
        }
    }
}
