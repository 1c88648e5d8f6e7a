/*
 * Validates the tile, its set and the tuning, then lets Run choose between Unlock for a tile
 * without a state and Upgrade for an owned one. Both check what the player can pay before they
 * change anything, so an error leaves the player as before. They end in Raise, which adds the
 * collection levels and reports the increase in the result. The list of increases is indexed by
 * the tile's level before the command, with 0 for a purchase.
 */
namespace Studio.Game;

/// <summary>Buys a dice tile, or upgrades one that the player owns. Both raise the collection level.</summary>
public sealed partial class BuyOrUpgradeTileCommand : ISimpleCommand
{
    public static PlayerCommand Create(int tileEtid) => new() { BuyOrUpgradeTile = new() { TileEtid = tileEtid } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        var increases = player.GetEntityTemplateById(KnownETs.CollectionLevelTuning)?.Components?.CollectionLevelTuning?.CollectionLevelIncreases;
        if (player.GetEntityTemplateById(TileEtid)?.Components?.TileStyle is not { } tile || increases is null)
        {
            return PlayerCommandResult.Error("bad tile id");
        }

        if (player.GetEntityTemplateById(tile.TileSetEtid)?.Components?.TileSet is not { } set)
        {
            return PlayerCommandResult.Error("bad tile set id");
        }

        return player.CosmeticsState?.TileStates.GetValueOrDefault(TileEtid) is { } state
            ? Upgrade(player, now, state, tile, set.TileSetCurrencyEtid, increases)
            : Unlock(player, now, tile, set.TileSetCurrencyEtid, increases[0]);
    }

    private PlayerCommandResult Unlock(Player player, DateTime now, TileStyleComponent tile, int setCurrency, int increase)
    {
        // A tile can name its own currency. Without one (less than 1), it costs the currency of
        // its set.
        int currency = tile.OverrideTileCurrency >= 1 ? tile.OverrideTileCurrency : setCurrency;
        if (player.GetResourceValue(currency, now, includeExpiring: true) < tile.UnlockCost)
        {
            return PlayerCommandResult.Error("cant afford tile unlock");
        }

        (player.CosmeticsState ??= new()).UnlockTile(TileEtid);
        var context = new GrantContext(GrantContextType.UnlockTile);
        player.GrantResource(currency, -tile.UnlockCost, now, context);
        player.CountDeed(AchievementScoreActionType.BuyTile);
        return Raise(player, now, increase, context);
    }

    private PlayerCommandResult Upgrade(
        Player player, DateTime now, TileStyleState state, TileStyleComponent tile, int setCurrency, IList<int> increases)
    {
        // Levels start at 1, and the step at index 0 leads from level 1 to 2. With 4 steps, level
        // 4 can still use the last one, and level 5 is refused.
        if (state.Level > tile.UpgradeLevels.Count)
        {
            return PlayerCommandResult.Error("max upgrade level");
        }

        var step = tile.UpgradeLevels[state.Level - 1];
        // The set's currency is charged only if the step's requirement is met. Otherwise the
        // upgrade costs just the tile upgrade resource.
        bool costsSetCurrency = ServiceLocator.Requirements.CheckRequirements(step.TileSetCurrencyRequirement, player, now);
        if (costsSetCurrency && player.GetResourceValue(setCurrency, now, includeExpiring: true) < step.TileSetCurrencyCost)
        {
            return PlayerCommandResult.Error("cant afford tile upgrade set");
        }

        if (player.GetResourceValue(KnownETs.ResourceTileUpgrade, now, includeExpiring: true) < step.TileUpgradeCurrencyCost)
        {
            return PlayerCommandResult.Error("cant afford tile upgrade");
        }

        // Has to be read before the level rises: an upgrade from level 2 to 3 gives
        // `increases[2]`.
        int increase = increases[state.Level];
        var context = new GrantContext(GrantContextType.UpgradeTile, new() { [StatsProp.additional_source] = "shop_chest" });
        if (costsSetCurrency)
        {
            player.GrantResource(setCurrency, -step.TileSetCurrencyCost, now, context);
        }

        player.GrantResource(KnownETs.ResourceTileUpgrade, -step.TileUpgradeCurrencyCost, now, context);
        var result = Raise(player, now, increase, context);
        state.Level++;
        player.CountDeed(AchievementScoreActionType.UpgradeTile);
        // The player's stats hold a copy of the equipped tile's level, which must follow the new
        // level.
        if (player.PlayerStats is { } stats && stats.EquippedTileEtid == TileEtid)
        {
            stats.EquippedTileLevel = state.Level;
        }

        return result;
    }

    private static PlayerCommandResult Raise(Player player, DateTime now, int increase, GrantContext context)
    {
        player.GrantResource(KnownETs.ResourceCollectionLevel, increase, now, context);
        var result = PlayerCommandResult.OK();
        result.BuyOrUpgradeTileResult = new() { CollectionLevelIncrease = increase };
        return result;
    }
}
