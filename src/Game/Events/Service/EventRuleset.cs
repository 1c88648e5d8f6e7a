namespace Studio.Game;

/// <summary>Which actions count for something in an event, and for whom. The service writes it as a text that holds JSON.</summary>
/// <param name="Actions">There is at least one.</param>
/// <param name="Requirements">What the player must fulfil.</param>
public sealed record EventRuleset(List<EventAction> Actions, List<Requirement> Requirements)
{
    private static readonly Logger _log = Logger.For<EventRuleset>();

    /// <summary>Gives null, and says why, for rules that can't be read.</summary>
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
