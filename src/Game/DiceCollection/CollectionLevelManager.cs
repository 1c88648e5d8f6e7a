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

        InitCurrencies(player);
        BuildCollectionLevelUnlocks(player, currentTime);
    }

    public bool HasTileStyle(int tileEtid) => _tileStyleIds.Contains(tileEtid);

    /// <summary>What must be fulfilled for a set of tiles to be seen and to be open.</summary>
    public static RequirementSet GetRequirements(Player player, TileSetComponent set) =>
        (player.GetExperimentVariant(ExperimentNames.TileMetaFtueV2, 0) > 0 ? set.RequirementSetMetaV2 : set.RequirementSet) ?? new();
}
