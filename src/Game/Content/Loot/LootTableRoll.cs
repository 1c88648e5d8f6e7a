/*
 * Reads one roll of a loot table from a raw dictionary and converts it back under the same keys.
 * Parse fills this instance in place and hands each entry to LootTableOutcome.Parse. One invalid
 * outcome rejects the whole roll, so use the instance only if Parse returns true.
 */
namespace Studio.Game;

/// <summary>A choice among the outcomes of a loot table, made one or more times.</summary>
public sealed partial class LootTableRoll
{
    private static readonly Logger _log = Logger.For<LootTableRoll>();

    public bool Parse(Dictionary<string, object?> rollRaw)
    {
        // A count below 1 is raised to 1, so both 0 and -3 give one roll.
        RollCount = Math.Max(rollRaw.SafeGetInt("RollCount"), 1);
        RollType = LootTableRollType.Weighted;
        if (rollRaw.SafeGetString("RollType") is { Length: > 0 } typeName)
        {
            // The name must match an enum member including its case. A missing or empty name never
            // gets here and keeps Weighted.
            if (!Enum.TryParse(typeName, out LootTableRollType type))
            {
                _log.Error($"Failed to parse loot table roll type type {typeName}");
                return false;
            }

            RollType = type;
        }

        if (rollRaw.SafeGetList("Outcomes") is not { Count: > 0 } outcomes)
        {
            _log.Error("Failed to parse loot table roll, no outcomes present");
            return false;
        }

        foreach (object? raw in outcomes)
        {
            if (raw is not Dictionary<string, object?> outcomeRaw)
            {
                _log.Error("Failed to parse loot table roll, an outcome was not a dictionary");
                return false;
            }

            var outcome = new LootTableOutcome();
            if (!outcome.Parse(outcomeRaw))
            {
                _log.Error("Failed to parse loot table roll, failed to parse ");
                return false;
            }

            Outcomes.Add(outcome);
        }

        return true;
    }

    public Dictionary<string, object?> ToJsonDictionary() => new()
    {
        ["RollCount"] = RollCount,
        ["RollType"] = RollType,
        ["Outcomes"] = Outcomes.Select(object? (o) => o.ToJsonDictionary()).ToList(),
    };
}
