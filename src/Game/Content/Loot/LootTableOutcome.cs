/*
 * Reads one weighted outcome of a loot table roll from a raw dictionary and converts it back under
 * the same keys. Parse fills this instance in place and stops at the first invalid grant, so use
 * the outcome only if it returns true.
 */
namespace Studio.Game;

/// <summary>A possible result of a roll.</summary>
public sealed partial class LootTableOutcome
{
    private static readonly Logger _log = Logger.For<LootTableOutcome>();

    /// <summary>The weight used in weighted rolls.</summary>
    public int EffectiveWeight => Math.Max(Weight, 1);

    public bool Parse(Dictionary<string, object?> outcomeRaw)
    {
        Weight = outcomeRaw.SafeGetInt("Weight");
        if (Weight < 1)
        {
            _log.Error("Failed to parse loot table outcome, invalid weight");
            return false;
        }

        // An empty list passes this check and gives an outcome without grants. Only a null result
        // is rejected, and this method logs nothing for it.
        if (outcomeRaw.SafeGetList("Grants") is not { } grants)
        {
            return false;
        }

        foreach (object? raw in grants)
        {
            if (raw is not Dictionary<string, object?> grantRaw)
            {
                _log.Error("Failed to parse grant in loot table outcome, was not a dictionary");
                return false;
            }

            var grant = new Grant();
            if (!grant.Parse(grantRaw))
            {
                _log.Error("Failed to parse grant in loot table outcome");
                return false;
            }

            Grants.Add(grant);
        }

        return true;
    }

    public Dictionary<string, object?> ToJsonDictionary() => new()
    {
        ["Weight"] = Weight,
        ["Grants"] = Grants.Select(object? (g) => g.ToJsonDictionary()).ToList(),
    };
}
