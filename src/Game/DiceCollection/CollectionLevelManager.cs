namespace Studio.Game;

/// <summary>The dice tiles, the collection levels that players reach by collecting them, and what these levels unlock.</summary>
public sealed partial class CollectionLevelManager
{
    private readonly HashSet<int> _tileStyleIds = [];

    /// <summary>All tile sets in the content.</summary>
    public IReadOnlyList<EntityTemplate> TileSetEts { get; private set; } = [];

    public CollectionLevelTuningComponent CollectionLevelTuning { get; private set; } = new();

    public void Init(Player player, DateTime currentTime)
    {
        CollectionLevelTuning = player.GetEntityTemplateById(KnownETs.CollectionLevelTuning)?.Components?.CollectionLevelTuning ?? new();
        TileSetEts = [.. player.GetEntityTemplatesByTag(EntityTag.TileSet, includeAbstract: false)];
        _tileStyleIds.Clear();
        foreach (var set in TileSetEts.Select(et => et.Components.TileSet))
        {
            // A premium set also contains placeholders. Of its tiles, only exclusive and default ones count.
            _tileStyleIds.UnionWith(set.TileStyleEtids.Where(id =>
                id > 0 && (!set.IsPremiumSet || player.GetEntityTemplateById(id)?.Components?.TileStyle is { IsExclusiveTile: true } or { IsDefaultTile: true })));
        }

        InitCurrencies(player);
        BuildCollectionLevelUnlocks(player, currentTime);
    }

    public bool HasTileStyle(int tileEtid) => _tileStyleIds.Contains(tileEtid);

    /// <summary>Returns the requirements for a tile set to be visible and unlocked.</summary>
    public static RequirementSet GetRequirements(Player player, TileSetComponent set) =>
        (player.GetExperimentVariant(ExperimentNames.TileMetaFtueV2, 0) > 0 ? set.RequirementSetMetaV2 : set.RequirementSet) ?? new();
}
