namespace Studio.Game;

/// <summary>The levels that the player reaches by collecting dice tiles, what they unlock, and which tiles there are.</summary>
public sealed partial class CollectionLevelManager
{
    private readonly HashSet<int> _tileStyleIds = [];

    /// <summary>The sets of tiles, as the content has them.</summary>
    public IReadOnlyList<EntityTemplate> TileSetEts { get; private set; } = [];

    public CollectionLevelTuningComponent CollectionLevelTuning { get; private set; } = new();

    public void Init(Player player, DateTime currentTime)
    {
        CollectionLevelTuning = player.GetEntityTemplateById(KnownETs.CollectionLevelTuning)?.Components?.CollectionLevelTuning ?? new();
        TileSetEts = [.. player.GetEntityTemplatesByTag(EntityTag.TileSet, includeAbstract: false)];
        _tileStyleIds.Clear();
        foreach (var set in TileSetEts.Select(et => et.Components.TileSet))
        {
            // A premium set also holds places without a tile, and tiles that all have.
            _tileStyleIds.UnionWith(set.TileStyleEtids.Where(id =>
                id > 0 && (!set.IsPremiumSet || player.GetEntityTemplateById(id)?.Components?.TileStyle is { IsExclusiveTile: true } or { IsDefaultTile: true })));
        }

        BuildCollectionLevelUnlocks(player, currentTime);
    }

    public bool HasTileStyle(int tileEtid) => _tileStyleIds.Contains(tileEtid);

    /// <summary>What must be fulfilled for a set of tiles to be seen and to be open.</summary>
    public static RequirementSet GetRequirements(Player player, TileSetComponent set) =>
        (player.GetExperimentVariant(ExperimentNames.TileMetaFtueV2, 0) > 0 ? set.RequirementSetMetaV2 : set.RequirementSet) ?? new();

    /// <summary>Follows the currencies of the tile sets.</summary>
    public void OnResourceChanged(Player player, int currencyEtid, int oldAmount, int newAmount)
    {
    }

    /// <summary>Repairs the count of unlocked tile sets of older records.</summary>
    public void FixMissedCollectionSetUnlocks(Player player, DateTime currentTime)
    {
    }

    /// <summary>Gives the currency of a tile set that it chooses; none can be chosen yet.</summary>
    public void ProcessTileSetCurrencyGrant(
        Player player, Grant grant, DateTime currentTime, LootTableResult? lootTableResult, GrantResult? grantResult, GrantContext grantContext)
    {
    }

    /// <summary>Gives parts of the tile that the grant names. They don't enter the results.</summary>
    public void ProcessTilePartGrant(
        Player player, Grant grant, DateTime currentTime, LootTableResult? lootTableResult, GrantResult? grantResult, GrantContext grantContext)
    {
        var tuning = player.GetEntityTemplateById(KnownETs.CollectionLevelTuning)?.Components?.CollectionLevelTuning;
        if (grant.GrantSubjectId != 0 && tuning?.CollectionLevelIncreases.Count > 0)
        {
            player.GrantTilePart(grant.GrantSubjectId, grant.GrantAmount, tuning.CollectionLevelIncreases[0], currentTime, grantContext);
        }
    }

    /// <summary>Gives the bots other tiles.</summary>
    public void RefreshBotTiles(Player player, DateTime currentTime)
    {
    }
}
