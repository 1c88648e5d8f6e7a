namespace Studio.Game;

/// <summary>The actions that count in an event, and the requirements for players. The service sends it as a JSON string.</summary>
/// <param name="Actions">At least one action.</param>
/// <param name="Requirements">The requirements that the player must meet.</param>
public sealed record EventRuleset(List<EventAction> Actions, List<Requirement> Requirements)
{
    private static readonly Logger _log = Logger.For<EventRuleset>();

    /// <summary>Returns null and logs the reason if the rules are invalid.</summary>
    public static EventRuleset? Parse(string text)
    {
        if (Json.ReadObject(text) is not { } rules)
        {
            _log.Error(text.Length == 0 ? "No ruleset provided" : $"Null result from decoding json {text}");
            return null;
        }

        var actions = new List<EventAction>();
        foreach (object? name in rules.SafeGetList("Actions") ?? [])
        {
            if (!Add(actions, name as string, []))
            {
                return null;
            }
        }

        foreach (object? entry in rules.SafeGetList("EventActions") ?? [])
        {
            if (entry is not Dictionary<string, object?> action)
            {
                _log.Error("Non object in event actions");
            }
            else if (!Add(actions, action.SafeGetString("ActionType"), Requirement.Parse(action.SafeGetList("Requirements") ?? [])))
            {
                return null;
            }
        }

        if (actions.Count == 0)
        {
            _log.Error("Failed to parse any actions");
            return null;
        }

        return new(actions, Requirement.Parse(rules.SafeGetList("Requirements") ?? []));
    }

    private static bool Add(List<EventAction> actions, string? name, List<Requirement> requirements)
    {
        if (!Enum.TryParse(name, out EventActionType type))
        {
            _log.Error($"Unknown event action type {name}");
            return false;
        }

        actions.Add(new(type, requirements));
        return true;
    }
}
