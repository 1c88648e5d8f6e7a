/*
 * Runs the commands for buying, upgrading and equipping a tile against a small set of entity
 * templates that the constructor builds. The price list in _tile is part of those templates, and
 * the theory adjusts it for each row before it runs the command. After that, the player's
 * resources, the tile's level and the command's result must tell the same story.
 */
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

/// <summary>Each upgrade of a dice tile costs the currencies that it requires, or nothing if the player lacks one of them.</summary>
public sealed class TileCommandsTest : IDisposable
{
    private const int Tile = 601;
    private const int Set = 602;
    private const int Candy = 603;

    /// <summary>
    /// Unlocking costs 20 candy. The only upgrade, from level 1 to 2, costs 5 upgrades and, if the
    /// requirement holds, 10 candy as well. With a single entry in the list, level 2 is the
    /// highest.
    /// </summary>
    private readonly TileStyleComponent _tile = new()
    {
        TileSetEtid = Set,
        UnlockCost = 20,
        UpgradeLevels = { new TileStyleUpgradeLevel { TileUpgradeCurrencyCost = 5, TileSetCurrencyCost = 10, TileSetCurrencyRequirement = { Is(true) } } },
    };

    private readonly PlayerGame _game;

    public TileCommandsTest() => _game = new PlayerGame(
        ("e_tile", new() { EntityTemplateId = Tile, Components = new() { TileStyle = _tile } }),
        ("e_set", new() { EntityTemplateId = Set, Components = new() { TileSet = new() { TileSetCurrencyEtid = Candy } } }),
        ("e_candy", Resource(Candy, max: 100)),
        ("e_resource_tile_upgrade", Resource(KnownETs.ResourceTileUpgrade, max: 100)),
        ("e_resource_collection_level", Resource(KnownETs.ResourceCollectionLevel, max: 100)),
        ("e_tuning_collection_level", new()
        {
            EntityTemplateId = KnownETs.CollectionLevelTuning,
            Components = new() { CollectionLevelTuning = new() { CollectionLevelIncreases = { 1, 3 } } },
        }));

    public void Dispose() => _game.Dispose();

    [Theory]
    // The tile's level, whether the upgrade also costs candy, whether the tile can be bought for gems; the player's candy and upgrades; the expected
    // error.
    [InlineData(0, true, false, 20, 0, "")]
    [InlineData(0, true, false, 19, 9, "cant afford tile unlock")]
    [InlineData(0, true, true, 0, 0, "")]
    [InlineData(1, true, true, 10, 5, "")]
    [InlineData(1, true, false, 9, 5, "cant afford tile upgrade set")]
    [InlineData(1, true, false, 10, 4, "cant afford tile upgrade")]
    [InlineData(1, false, false, 0, 5, "")]
    [InlineData(2, true, false, 99, 99, "max upgrade level")]
    public async Task Buying_or_upgrading_a_tile_charges_the_exact_price_or_nothing_if_it_fails(int level, bool asksForCandy, bool costsGems, int candy, int upgrades, string failure)
    {
        // With another currency set, the unlock takes 20 coins instead of candy, which leaves 80
        // of the 100. It doesn't affect upgrades, so the row with level 1 still pays in candy and
        // keeps all the coins.
        _tile.OverrideTileCurrency = costsGems ? Coins : 0;
        _tile.UpgradeLevels[0].TileSetCurrencyRequirement[0] = Is(asksForCandy);
        _game.Give(Candy, candy);
        _game.Give(KnownETs.ResourceTileUpgrade, upgrades);
        // A tile at level 0 isn't owned, so the player gets no state for it at all.
        if (level > 0)
        {
            _game.Player.CosmeticsState = new() { TileStates = { [Tile] = new() { Level = level } } };
        }

        var result = await _game.Run(BuyOrUpgradeTileCommand.Create(Tile));

        Assert.Equal(failure, result.ErrorMessage);
        bool isDone = failure.Length == 0;
        // The rows that succeed give the player exactly the price, so nothing may be left. A
        // failure must leave both amounts alone, even if the player could afford one of them.
        Assert.Equal(isDone ? (0, 0) : (candy, upgrades), (_game.Have(Candy), _game.Have(KnownETs.ResourceTileUpgrade)));
        Assert.Equal(level == 0 && costsGems ? 80 : 100, _game.Have(Coins));
        // After a failed unlock there is still no cosmetics state, which counts as level 0.
        Assert.Equal(isDone ? level + 1 : level, _game.Player.CosmeticsState?.TileStates[Tile].Level ?? 0);
        // The tuning lists 1 and 3: the unlock raises the collection level by 1, and the upgrade
        // to level 2 raises it by 3.
        int gained = !isDone ? 0 : level == 0 ? 1 : 3;
        Assert.Equal((gained, gained), (_game.Have(KnownETs.ResourceCollectionLevel), result.BuyOrUpgradeTileResult?.CollectionLevelIncrease ?? 0));
    }

    [Fact]
    public async Task Players_can_only_equip_tiles_they_own()
    {
        // The player has no cosmetics state yet, and the command must answer with an error instead
        // of throwing.
        Assert.Equal("failed to get tile state", (await _game.Run(EquipTileCommand.Create(Tile))).ErrorMessage);
        _game.Player.CosmeticsState = new() { TileStates = { [Tile] = new() { Level = 2 } } };
        await _game.Run(EquipTileCommand.Create(Tile));
        Assert.Equal((Tile, Tile, 2), Worn);
        await _game.Run(EquipTileCommand.Create(EquipTileCommand.DefaultTile));
        // Going back to the default tile also resets the level to 1, although the owned tile stays
        // at level 2.
        Assert.Equal((-1, -1, 1), Worn);
    }

    /// <summary>
    /// The equipped tile is stored in the cosmetics state and again in the player's stats, together
    /// with its level, and both places have to agree.
    /// </summary>
    private (int, int, int) Worn =>
        (_game.Player.CosmeticsState.EquippedTileEtid, _game.Player.PlayerStats.EquippedTileEtid, _game.Player.PlayerStats.EquippedTileLevel);
}
