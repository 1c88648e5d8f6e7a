/*
 * Buys and upgrades tiles through the real dialogs and checks the collection levels that result.
 * The constructor prepares the experiments and the collection manager. Give and Has then change
 * and read resources by name, without any dialog. Open hands back the task of the tile dialog,
 * which lets a test see whether the dialog is still open.
 */
namespace Studio.Game.Tests;

/// <summary>Dice tiles cost the price shown, are paid only once, and change the player's dice.</summary>
public sealed class TilesTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public TilesTest()
    {
        // The experiment values come first, so that they are in place when Init reads the player.
        _game.Do(() =>
        {
            Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string>());
            Player.ExperimentOverrides[ExperimentNames.CosmeticMetaV2] = 0;
            ServiceLocator.CollectionLevelManager.Init(Player, GameTime.Now);
        });
    }

    private static Player Player => GameState.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_tile_can_be_bought_equipped_and_upgraded_to_the_highest_level()
    {
        // The tile costs 30 to get, and its three boosts cost 20, 40 and 80. The boosts also take
        // 30, 60 and 120 upgrades. The player gets exactly these sums, so a wrong price leaves a
        // rest or makes a later step fail.
        Give("e_resource_tile_sweet", 30 + 20 + 40 + 80);
        Give("e_resource_tile_upgrade", 30 + 60 + 120);
        int tile = Find("e_tile_doughnut");
        var closed = Open(tile);
        // The last number is the total collection level. The four steps add 1, 1, 2 and 3, which
        // gives 1, 2, 4 and 7.
        foreach (var (button, level, collection) in new[] { ("GetButton", 1, 1), ("BoostButton", 2, 2), ("BoostButton", 3, 4), ("BoostButton", 4, 7) })
        {
            // The second tap must not pay again, or the currency would run out before the last
            // boost.
            _game.Tap(button, times: 2);
            _game.Run(3);
            _game.PressBack();
            _game.WaitUntil(() => _game.Top is CollectionLevelDialog);
            // This closes only the collection dialog. The tile dialog stays open beneath it, so
            // its task must not be completed yet.
            _game.PressBack();
            _game.Run(1);
            Assert.False(closed.IsCompleted);
            Assert.Equal((level, collection), (Player.CosmeticsState!.TileStates[tile].Level, Has("e_resource_collection_level")));
        }

        Assert.Equal((0, 0), (Has("e_resource_tile_sweet"), Has("e_resource_tile_upgrade")));
        // The test never taps a button to equip the tile, so buying it must have done that.
        Assert.Equal(tile, Player.CosmeticsState.EquippedTileEtid);
        Assert.Null(_game.Find("BoostContainer"));
        _game.PressBack();
        _game.Run(1);
        Assert.True(closed.IsCompletedSuccessfully);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_tile_cannot_be_bought_without_enough_currency()
    {
        // One less than the price of 30.
        Give("e_resource_tile_sweet", 29);
        Open(Find("e_tile_doughnut"));
        _game.Tap("GetButton");
        _game.Run(2);
        Assert.Single(_game.FindAll<TileOutOfResourceDialog>());
        Assert.Empty(Player.CosmeticsState.TileStates);
        Assert.Equal(29, Has("e_resource_tile_sweet"));
    }

    [Fact]
    public void Collection_levels_unlock_tile_sets_in_order_and_all_grant_rewards()
    {
        var manager = ServiceLocator.CollectionLevelManager;
        // Each pair is a collection level and the number of tile sets that are unlocked from there
        // on.
        Assert.Equal([(3, 1), (10, 2), (20, 3), (35, 4)], manager.NumTileSetUnlockCounterByCollectionLevel.Select(pair => (pair.Key, pair.Value)));
        Assert.All(manager.CollectionLevelUnlocks, reward => Assert.NotNull(reward.Grant));
        Assert.True(manager.CollectionLevelUnlocks[^1].CollectionLevelThreshold >= 500);
        // Level 3 is the first threshold, so reaching it exactly must already count one set.
        Give("e_resource_collection_level", 3);
        Assert.Equal(1, Player.GetCounterValue(CollectionLevelManager.SetUnlockCounter));
        Assert.Equal([3, 10], new[] { "e_tile_set_garden", "e_tile_set_sky" }.Select(set => manager.FindLevelThatUnlocks(Player, ET.Get(Find(set))!.Components.TileSet)!.Value));
    }

    private static int Find(string name) => Player.GetEntityTemplateByNameThisIsExpensive(name)!.EntityTemplateId;

    private static int Has(string resource) => Player.GetResourceValue(Find(resource), GameTime.Now, includeExpiring: true);

    private void Give(string resource, int amount) =>
        _game.Do(() => Player.GrantResource(Find(resource), amount, GameTime.Now, new GrantContext(GrantContextType.Admin)));

    /// <summary>
    /// The task is returned without waiting for it, because it completes only when the dialog
    /// closes.
    /// </summary>
    private Task<bool> Open(int tile)
    {
        var closed = _game.Do(() => TileEquipDialog.Display(tile, ET.Get(ET.Get(tile)!.Components.TileStyle.TileSetEtid)!.Components.TileSet));
        _game.Run(1);
        return closed;
    }
}
