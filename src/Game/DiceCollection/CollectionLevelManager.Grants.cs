/*
 * Turns open-ended grants of tile parts and set currencies into concrete ones by a weighted draw
 * over the sets that the player has unlocked. Both entry points build a list in which each
 * candidate occurs as often as its weight, and pick from it at random. If there is no candidate,
 * GiveConsolation takes over. What is drawn is noted in the loot roll's result if there is one,
 * but it reaches the player only if a grant result is passed.
 */
namespace Studio.Game;

// Handles grants whose exact contents depend on the player's collection.
public sealed partial class CollectionLevelManager
{
    private static readonly Logger _log = Logger.For<CollectionLevelManager>();

    private IEnumerable<TileSetComponent> OrdinarySets => TileSetEts.Select(et => et.Components.TileSet).Where(set => !set.IsPremiumSet);

    /// <summary>
    /// Grants parts of tiles that the player doesn't have yet. For a loot roll, it only adds them to the roll's result, which is granted later.
    /// </summary>
    public void ProcessTilePartGrant(
        Player player, Grant grant, DateTime currentTime, LootTableResult? lootTableResult, GrantResult? grantResult, GrantContext grantContext)
    {
        var tuning = player.GetEntityTemplateById(KnownETs.CollectionLevelTuning)?.Components?.CollectionLevelTuning;
        // The first increase is passed on with each tile part, so without one no part can be
        // granted.
        if (tuning is not { CollectionLevelIncreases.Count: > 0 })
        {
            return;
        }

        // A grant that names its tile needs no draw. Only a subject of 0 leads to the random
        // choice below.
        if (grant.GrantSubjectId != 0)
        {
            player.GrantTilePart(grant.GrantSubjectId, grant.GrantAmount, tuning.CollectionLevelIncreases[0], currentTime, grantContext);
            return;
        }

        // Maps each tile that isn't owned to the parts it still lacks: 10 needed and 4 held give
        // 6. A tile may belong to only one open set, because ToDictionary throws on a duplicate
        // key.
        var missing = GetOpenSets(player, currentTime).SelectMany(set => set.TileStyleEtids)
            .Where(id => player.CosmeticsState?.TileStates.ContainsKey(id) != true && player.GetEntityTemplateById(id)?.Components?.TileStyle is not null)
            .ToDictionary(id => id, id => player.GetEntityTemplateById(id)!.Components.TileStyle.NumTileParts - (player.CosmeticsState?.TilePartsByTileEtid.GetValueOrDefault(id) ?? 0));
        // With the type New, tiles that lack 6 and 1 parts fill 6 and 1 of 7 places. A type that
        // GetWeight doesn't know gives an empty list and so the consolation.
        var draw = missing.Where(pair => pair.Value > 0).SelectMany(pair => Enumerable.Repeat(pair.Key, GetWeight(player, tuning.TilePartGrantType, pair.Key, pair.Value))).ToList();
        if (draw.Count == 0)
        {
            GiveConsolation(player, currentTime, lootTableResult, grantResult, grantContext);
            return;
        }

        // A place is used up once drawn, so the grant can fall short of its amount: with the type
        // Even and three candidates, an amount of 5 gives three parts.
        for (int given = 0; given < grant.GrantAmount && draw.Count > 0;)
        {
            int i = player.Random.RollExclusive(0, draw.Count);
            int tile = draw[i];
            draw.RemoveAt(i);
            // With the type Old, a tile can have more places than missing parts. The surplus
            // places are skipped without counting as given.
            if (missing[tile] <= 0)
            {
                continue;
            }

            missing[tile]--;
            given++;
            var part = new Grant { GrantType = GrantType.TilePartGrant, GrantSubjectId = tile, GrantAmount = 1 };
            lootTableResult?.OtherGrants.Add(part);
            if (grantResult is not null)
            {
                player.GrantTilePart(tile, 1, tuning.CollectionLevelIncreases[0], currentTime, grantContext);
                grantResult.Add(part);
            }
        }
    }

    /// <summary>Grants the currency of an unlocked set, preferring sets with much left to buy. Grants nothing if tiles are made from parts.</summary>
    public void ProcessTileSetCurrencyGrant(
        Player player, Grant grant, DateTime currentTime, LootTableResult? lootTableResult, GrantResult? grantResult, GrantContext grantContext)
    {
        if (player.GetExperimentVariant(ExperimentNames.CosmeticMetaV2, 0) > 0)
        {
            return;
        }

        // A player in this experiment who is still at collection level 0 gets exactly the price of
        // the default yellow tile, whatever amount the grant asks for.
        if (player.GetExperimentVariant(ExperimentNames.TileMetaFtueV2, 0) >= 1
            && player.GetResourceValue(KnownETs.ResourceCollectionLevel, currentTime, includeExpiring: true) <= 0
            && player.GetEntityTemplateById(KnownETs.DefaultYellowTile)?.Components?.TileStyle is { } first)
        {
            Give(first.OverrideTileCurrency, first.UnlockCost);
            return;
        }

        // An amount of 0 stands for a roll between the minimum and the maximum, both included.
        int amount = grant.GrantAmount != 0 ? grant.GrantAmount : player.Random.RollInclusive(LootTableManager.LootTableRNGState, grant.MinAmount, grant.MaxAmount);
        if (amount < 1)
        {
            _log.Error("invalid tile set currency grant amount");
            return;
        }

        // GetOpenSets checks the requirements anew on each enumeration, so the list is kept for
        // both uses below.
        var open = GetOpenSets(player, currentTime).ToList();
        var draw = open.SelectMany(set => Enumerable.Repeat(set.TileSetCurrencyEtid, GetCurrencyWeight(player, set))).ToList();
        // If all open sets have a weight of 0, each gets the same chance. The draw then stays
        // empty only if no set is open.
        if (draw.Count == 0)
        {
            draw = [.. open.Select(set => set.TileSetCurrencyEtid)];
        }

        if (draw.Count > 0)
        {
            Give(draw[GameApp.Current.Random.Next(draw.Count)], amount);
            return;
        }

        _log.Error("no valid tile set currencies found");
        GiveConsolation(player, currentTime, lootTableResult, grantResult, grantContext);

        void Give(int currency, int amount) => GiveResource(currency, amount, player, currentTime, lootTableResult, grantResult, grantContext);
    }

    /// <summary>Returns true if there are dice that the player doesn't have or can still upgrade.</summary>
    public bool CanImproveAnyTile(Player player) => OrdinarySets.SelectMany(set => set.TileStyleEtids).Any(id =>
        player.GetEntityTemplateById(id)?.Components?.TileStyle is { } tile
        && (player.CosmeticsState?.TileStates.GetValueOrDefault(id)?.Level ?? 0) <= tile.UpgradeLevels.Count);

    private IEnumerable<TileSetComponent> GetOpenSets(Player player, DateTime now) =>
        OrdinarySets.Where(set => ServiceLocator.Requirements.CheckRequirements(GetRequirements(player, set).Unlock, player, now));

    /// <summary>
    /// Even treats all tiles alike, New favours those that lack many parts, and Old favours those
    /// already begun. The 1 in Old gives tiles without any part a chance too.
    /// </summary>
    private static int GetWeight(Player player, CollectionTilePartGrantType type, int tile, int missing) => type switch
    {
        CollectionTilePartGrantType.Even => 1,
        CollectionTilePartGrantType.New => missing,
        CollectionTilePartGrantType.Old => 1 + (player.CosmeticsState?.TilePartsByTileEtid.GetValueOrDefault(tile) ?? 0),
        _ => 0,
    };

    /// <summary>
    /// The weight is the number of tiles not owned, plus 1 unless all tiles have reached the level
    /// `top`. A set with 2 missing tiles gets 3, and one that is owned but not yet at `top` gets 1.
    /// Without a cosmetics state, all sets count the same.
    /// </summary>
    private int GetCurrencyWeight(Player player, TileSetComponent set)
    {
        if (player.CosmeticsState is not { } state)
        {
            return 1;
        }

        // Once the tracked total of a currency is used up, its set drops out of the weighted draw.
        if (state.TileSetCurrsTotals.GetValueOrDefault(set.TileSetCurrencyEtid) < 1)
        {
            return 0;
        }

        int top = CollectionLevelTuning.CollectionLevelIncreases.Count - 1;
        bool isComplete = set.TileStyleEtids.All(id => state.TileStates.GetValueOrDefault(id)?.Level >= top);
        return set.TileStyleEtids.Count(id => !state.TileStates.ContainsKey(id)) + (isComplete ? 0 : 1);
    }

    /// <summary>Grants a gem to players who already have everything.</summary>
    private static void GiveConsolation(
        Player player, DateTime now, LootTableResult? lootTableResult, GrantResult? grantResult, GrantContext grantContext)
    {
        // Only variant 1 of the experiment gets the gem. For all others the grant ends with
        // nothing.
        if (player.GetExperimentVariant(ExperimentNames.CosmeticsGrant, 0) == 1)
        {
            GiveResource(KnownETs.Gems, 1, player, now, lootTableResult, grantResult, grantContext);
        }
    }

    /// <summary>
    /// The roll's result only records the grant. The balance changes together with the grant
    /// result, so a roll without one isn't paid out here.
    /// </summary>
    private static void GiveResource(
        int resource, int amount, Player player, DateTime now, LootTableResult? lootTableResult, GrantResult? grantResult, GrantContext grantContext)
    {
        var given = Grant.OfResource(resource, amount);
        lootTableResult?.ResourceGrants.Add(given);
        if (grantResult is not null)
        {
            player.GrantResource(resource, amount, now, grantContext);
            grantResult.Add(given);
        }
    }
}
