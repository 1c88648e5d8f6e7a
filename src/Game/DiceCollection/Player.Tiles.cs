/*
 * Books tile parts for the player and turns a higher collection level into rewards to claim.
 * GrantTilePart adds to the part count and, when that unlocks the tile, grants the collection
 * level resource. OnCollectionLevelRaised goes through the levels gained and records those with a
 * reward in CollectionLevelThresholdsUncollected, from which CollectionLevelDialog tells what can
 * still be claimed.
 */
namespace Studio.Game;

// The player's dice tiles and the collection level that they raise.
public sealed partial class Player
{
    /// <summary>Adds parts of a tile. The last missing one unlocks the tile and raises the collection level.</summary>
    public void GrantTilePart(int tileEtid, int numParts, int firstCollectionIncrease, DateTime currTime, GrantContext grantContext)
    {
        if (GetEntityTemplateById(tileEtid)?.Components?.TileStyle is not { } tile)
        {
            return;
        }

        CosmeticsState ??= new CosmeticsState();
        CosmeticsState.TilePartsByTileEtid.TryGetValue(tileEtid, out int parts);
        parts += numParts;
        CosmeticsState.TilePartsByTileEtid[tileEtid] = parts;

        // UnlockTile returns false for an owned tile, so surplus parts never raise the level
        // again. If 10 are needed, 8 + 3 = 11 unlocks it; one more makes 12 and only the count
        // changes.
        if (parts >= tile.NumTileParts && CosmeticsState.UnlockTile(tileEtid))
        {
            var context = new GrantContext(GrantContextType.UnlockTile);
            GrantResource(KnownETs.ResourceCollectionLevel, firstCollectionIncrease, currTime, context);
            CountDeed(AchievementScoreActionType.BuyTile);
        }

        var props = grantContext.GetAdditionalStatsProperties();
        props[StatsProp.entity_template_name] = EntityTemplateManager.GetEntityTemplateName(tileEtid);
        props[StatsProp.num_tile_parts] = numParts;
        props[StatsProp.tile_owned] = parts >= tile.NumTileParts;
        props[StatsProp.source] = grantContext.GetStatString();
        Stats.Count(StatsAction.econ_resource_earned, props);
    }

    /// <summary>Makes the rewards of the new collection levels available. New tile sets are unlocked immediately.</summary>
    private void OnCollectionLevelRaised(int old, int newVal, DateTime currTime, GrantContext grantContext)
    {
        // A rise from 3 to 5 handles 4 and 5, so no reward is skipped when several levels come at
        // once.
        for (int level = old + 1; level <= newVal; level++)
        {
            string label = "none";
            if (ServiceLocator.CollectionLevelManager.CollectionLevelUnlocksByLevel.GetValueOrDefault(level) is { } reward)
            {
                // The order matters: a tile set is labelled "tiles" whatever its ChestType, and
                // only then does an empty ChestType mean "xp".
                label = reward switch
                {
                    { TileSetUnlockEtid: >= 1 } => "tiles",
                    { ChestType: "" } => "xp",
                    _ => "chest_" + reward.ChestType,
                };
                if (reward.TileSetUnlockEtid >= 1)
                {
                    ServiceLocator.Grants.ProcessGrant(reward.Grant, this, currTime, null, grantContext);
                }

                // Tile sets are marked too, although already granted, so the ladder still presents
                // them.
                CollectionLevelThresholdsUncollected[level] = true;
            }

            Stats.Count(
                StatsAction.collection_level_increase, (StatsProp.collection_level, level), (StatsProp.reward, label));
        }
    }
}
