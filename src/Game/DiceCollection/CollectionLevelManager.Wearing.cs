/*
 * Decides which dice tile and level to show for a player id, and hands out tiles to bots.
 * TryGetTileStyle takes the local player's look from CosmeticsState, a bot's from BotTilesState
 * and another player's from the cached profile. RefreshBotTiles draws random tiles and sends them
 * with SetBotTilesCommand, while the lookups only read.
 */
namespace Studio.Game;

// The looks of players' and bots' dice.
public sealed partial class CollectionLevelManager
{
    /// <summary>Returns the tile on a player's dice. False for the classic look.</summary>
    public static bool TryGetTileStyle(long playerId, out int tileEtid, out int tileLevel)
    {
        (tileEtid, tileLevel) = !Feature.IsUnlocked(KnownETs.FeatureCosmetics) ? default
            : playerId == GameState.Player.Id ? GetOwnTile(GameState.Player)
            : GetTileOfOther(playerId);
        // Tests for a positive id because EquipTileCommand writes -1 to the public statistics for
        // the classic look.
        return tileEtid > 0;
    }

    /// <summary>Gives the bots different tiles once a day. Some have none.</summary>
    public void RefreshBotTiles(Player player, DateTime currentTime)
    {
        // Without a state or an expiry the comparison with null is false, so new tiles are drawn.
        if (!Feature.IsUnlocked(KnownETs.FeatureCosmetics) || player.BotTilesState?.Expiry?.ToDateTime() > currentTime)
        {
            return;
        }

        var tiles = OrdinarySets
            .Where(set => ServiceLocator.Requirements.CheckRequirements(set.RequirementSet?.Visible ?? [], player, currentTime)
                && ServiceLocator.Requirements.CheckRequirements(set.BotUseReqs, player, currentTime))
            .SelectMany(set => set.TileStyleEtids)
            .Where(id => player.GetEntityTemplateById(id)?.Components?.TileStyle is { IsExclusiveTile: false })
            .ToList();
        if (tiles.Count == 0)
        {
            return;
        }

        var random = GameApp.Current.Random;
        // Each bot rolls 0 to 99 once: at 30 percent, 0 to 29 give it a tile. The others get no
        // entry, so GetTileOfOther returns the classic look for them.
        var worn = ServiceLocator.Social.Bots.BotPlayerIds.Where(_ => random.Next(100) < player.Tuning.BotUsingTilePercent).ToDictionary(
            bot => bot, _ => new BotTileLevel { TileLevel = RollLevel(player, random.Next(100)), TileId = tiles[random.Next(tiles.Count)] });
        SetBotTilesCommand.Create(worn).Enqueue().WrapErrors();
    }

    /// <summary>
    /// Subtracts each level's share until the roll turns negative. With shares 50, 30 and 20, a
    /// roll of 65 becomes 15, then -15, which gives level 2. Rolls beyond the sum of the shares
    /// give level 1.
    /// </summary>
    private static int RollLevel(Player player, int roll)
    {
        for (int i = 0; i < player.Tuning.BotTileLevelsPercents.Count; i++)
        {
            roll -= player.Tuning.BotTileLevelsPercents[i];
            if (roll < 0)
            {
                return i + 1;
            }
        }

        return 1;
    }

    private static (int Tile, int Level) GetOwnTile(Player player) =>
        player.CosmeticsState is { EquippedTileEtid: > 0 and var tile } state ? (tile, state.TileStates.GetValueOrDefault(tile)?.Level ?? 1) : default;

    private static (int Tile, int Level) GetTileOfOther(long playerId)
    {
        var social = ServiceLocator.Social;
        if (social.Bots.IsBot(playerId))
        {
            return GameState.Player.BotTilesState?.BotTiles.GetValueOrDefault(playerId) is { } worn ? (worn.TileId, worn.TileLevel) : default;
        }

        return social.Profiles.GetCachedProfile(playerId)?.PlayerStatistics is { } stats ? (stats.EquippedTileEtid, stats.EquippedTileLevel) : default;
    }
}
