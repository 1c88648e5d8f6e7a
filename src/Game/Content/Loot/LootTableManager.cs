namespace Studio.Game;

/// <summary>
/// Runs loot tables for a player. All choices use the random streams stored in the player record, so that the same record always results in the same
/// loot.
/// </summary>
public sealed partial class LootTableManager(Player player)
{
    public const string LootTableRNGState = "LootTables";
    private static readonly Logger _log = Logger.For<LootTableManager>();
    private readonly Player _player = player;

    /// <summary>
    /// Runs a template's loot table, skipping outcomes that contain an excluded grant. Returns null if the template has no loot table.
    /// </summary>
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

    /// <summary>Runs a loot table the given number of times, optionally with one roll type for all rolls. The result isn't flattened.</summary>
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

    /// <summary>
    /// Returns up to <paramref name="count"/> resource grants of a template's loot table, preferring those that differ from the given ones. Returns
    /// null if the template has no loot table.
    /// </summary>
    public LootTableResult? Fill(int entityTemplateId, int count, Grant avoidGrant1, Grant? avoidGrant2 = null) =>
        Fill(entityTemplateId, count, avoidGrant2 == null ? [avoidGrant1] : [avoidGrant1, avoidGrant2]);

    /// <inheritdoc cref="Fill(int, int, Grant, Grant?)"/>
    public LootTableResult? Fill(int entityTemplateId, int count, List<Grant> avoid) =>
        FindTable(_player.GetEntityTemplateById(entityTemplateId)) is { } table ? Fill(table, count, avoid) : null;

    /// <summary>
    /// Returns up to <paramref name="count"/> resource grants that a loot table can give, in random order. Preferably each is different from the
    /// others and from <paramref name="avoid"/>; grants are only repeated if there aren't enough.
    /// </summary>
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
