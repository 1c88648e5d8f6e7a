namespace Studio.Game;

/// <summary>A random reward, defined by rolls over outcomes with grants.</summary>
public sealed partial class LootTableComponent
{
    private static readonly Logger _log = Logger.For<LootTableComponent>();

    /// <summary>Fills a new table from the JSON format of the game's services. If there are no rolls, the table is empty.</summary>
    public bool Parse(Dictionary<string, object?> lootRaw)
    {
        foreach (object? raw in lootRaw.SafeGetList("Rolls") ?? [])
        {
            if (raw is not Dictionary<string, object?> rollRaw)
            {
                _log.Error("Failed to parse loot table component, roll was not an object");
                return false;
            }

            var roll = new LootTableRoll();
            if (!roll.Parse(rollRaw))
            {
                _log.Error("Failed to parse loot table component - failed to prase roll");
                return false;
            }

            Rolls.Add(roll);
        }

        return true;
    }

    public Dictionary<string, object?> ToJsonDictionary() => new() { ["Rolls"] = Rolls.Select(object? (r) => r.ToJsonDictionary()).ToList() };

    /// <summary>
    /// Returns the grants of one type that the table can currently give. If <paramref name="subjectId"/> isn't 0, only returns those with this
    /// subject.
    /// </summary>
    public List<Grant> GetPossibleGrants(GrantType type, int subjectId = 0)
    {
        var player = GameState.Player;
        var now = GameTime.Now;
        return Rolls.Where(IsOpen)
            .SelectMany(roll => roll.Outcomes.Where(IsOpen))
            .SelectMany(outcome => outcome.Grants)
            .Where(grant => ServiceLocator.Requirements.CheckRequirements(grant.Requirements, player, now)
                && grant.GrantType == type && (subjectId == 0 || grant.GrantSubjectId == subjectId))
            .ToList();

        bool IsOpen(IHasRequirements item) => ServiceLocator.Requirements.CheckVisibleAndUnlocked(item, player, now);
    }
}
