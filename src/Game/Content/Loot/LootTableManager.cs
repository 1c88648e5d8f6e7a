namespace Studio.Game;

/// <summary>
/// Runs loot tables for one player. All choices come from the player's stored random streams, so that the same record always
/// gives the same loot.
/// </summary>
public sealed partial class LootTableManager(Player player)
{
    public const string LootTableRNGState = "LootTables";
    private static readonly Logger _log = Logger.For<LootTableManager>();
    private readonly Player _player = player;

    /// <summary>Runs a template's loot table without the outcomes that hold an excluded grant. Null when it has no table.</summary>
    public LootTableResult? Process(int entityTemplateId, Grant exclude) => Process(entityTemplateId, [exclude]);

    /// <inheritdoc cref="Process(int, Grant)"/>
    public LootTableResult? Process(int entityTemplateId, List<Grant>? exclude = null) =>
        Process(_player.GetEntityTemplateById(entityTemplateId), exclude);

    /// <inheritdoc cref="Process(int, Grant)"/>
    public LootTableResult? Process(EntityTemplate? lootTable, List<Grant>? exclude = null)
    {
        if (FindTable(lootTable) is not { } table)
        {
            return null;
        }

        var result = new LootTableResult();
        new Run(this, result, exclude).Process(table, 1);
        result.Flatten();
        return result;
    }

    /// <summary>Runs a loot table so many times, if need be with one roll type for all its rolls. The result is not flattened.</summary>
    public LootTableResult Process(
        LootTableComponent ltc,
        List<Grant>? exclude = null,
        int count = 1,
        bool overrideRollType = false,
        LootTableRollType rollType = LootTableRollType.All)
    {
        var result = new LootTableResult();
        new Run(this, result, exclude, overrideRollType ? rollType : null).Process(ltc, count);
        return result;
    }

    /// <summary>Up to so many resource grants of a template's loot table, first those unlike the given ones. Null when it has no table.</summary>
    public LootTableResult? Fill(int entityTemplateId, int count, Grant avoidGrant1, Grant? avoidGrant2 = null) =>
        Fill(entityTemplateId, count, avoidGrant2 == null ? [avoidGrant1] : [avoidGrant1, avoidGrant2]);

    /// <inheritdoc cref="Fill(int, int, Grant, Grant?)"/>
    public LootTableResult? Fill(int entityTemplateId, int count, List<Grant> avoid) =>
        FindTable(_player.GetEntityTemplateById(entityTemplateId)) is { } table ? Fill(table, count, avoid) : null;

    /// <summary>Up to so many resource grants that a loot table can give, in random order, repeated only when there are too few.</summary>
    public LootTableResult Fill(LootTableComponent ltc, int count, List<Grant> avoid)
    {
        var result = new LootTableResult();
        if (!IsOpen(ltc))
        {
            return result;
        }

        var found = new LootTableResult { IsFillMode = true };
        new Run(this, found, null).ProcessEveryOutcome(ltc);

        var used = avoid.Select(Key).ToHashSet();
        var fresh = found.ResourceGrants.Where(grant => used.Add(Key(grant))).ToList();
        List<Grant> all = [.. found.ResourceGrants];
        fresh.ShufflePRNG(_player);
        all.ShufflePRNG(_player);

        result.ResourceGrants.AddRange(fresh.Take(count));
        while (result.ResourceGrants.Count < count && all.Count > 0)
        {
            result.ResourceGrants.AddRange(all.Take(count - result.ResourceGrants.Count));
        }

        return result;

        static (int Subject, int Amount) Key(Grant grant) => (grant.GrantSubjectId, grant.GrantAmount);
    }

    private static LootTableComponent? FindTable(EntityTemplate? template)
    {
        if (template?.Components?.LootTable is { } table)
        {
            return table;
        }

        _log.Error("Invalid loot table provided");
        return null;
    }

    private static bool IsOpen(IHasRequirements item) =>
        ServiceLocator.Requirements.CheckVisibleAndUnlocked(item, GameState.Player, GameState.Player.CommandTime);
}
