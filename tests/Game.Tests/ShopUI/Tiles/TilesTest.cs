/*
 * Plays the tile shop through its dialog on a headless app and reads the outcome from the player.
 * The constructor builds the app and the game and prepares the player. The tests then grant
 * resources with Give, show a tile with Open, click with Press and compare balances with Has.
 * Clicks and grants go through the app's Do, and RunFor gives the scene time to react before it is
 * searched. The player is reached through static state, so the game must be created before a
 * helper is used.
 */
using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Dice tiles cost what they say, are paid once, and change the player's dice.</summary>
public sealed class TilesTest : IDisposable
{
    private readonly EngineApp _app = new(new HeadlessHost(108, 192)) { Random = new Random(1) };
    private readonly SampleGame _game;

    public TilesTest()
    {
        _app.Layouts.Types.Add(typeof(MainGame).Assembly);
        _game = new SampleGame(_app);
        _app.Do(() =>
        {
            Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string>());
            // The override comes before the new manager below, whose Init reads this player.
            Player.ExperimentOverrides[ExperimentNames.CosmeticMetaV2] = 0;
            (ServiceLocator.CollectionLevelManager = new()).Init(Player, GameTime.Now);
        });
    }

    private static Player Player => GameState.Player;

    public void Dispose()
    {
        // The game was built on the app, so it goes first.
        _game.Dispose();
        _app.Dispose();
    }

    [Fact]
    public void ATileIsBoughtOnceEquippedAndImprovedToItsTop()
    {
        // Both grants are the exact sums of the prices (170 and 95), so a step charged twice would
        // leave a later one unpaid.
        Give("e_resource_tile_sweet", 30 + 20 + 40 + 80);
        Give("e_resource_tile_upgrade", 10 + 25 + 60);
        int tile = Find("e_tile_doughnut");
        var closed = Open(tile);
        foreach (var (button, level, collection) in new[] { ("GetButton", 1, 1), ("BoostButton", 2, 2), ("BoostButton", 3, 4), ("BoostButton", 4, 7) })
        {
            Press(button);
            // The second click must buy nothing: the level below rises by one per pass, not by
            // two.
            Press(button);
            _app.RunFor(3);
            // This escape must not end the tile dialog, whose task is still pending below; the one
            // after the loop does.
            _app.Do(Dialog.OnEscapePressed);
            _app.RunFor(1);
            Assert.False(closed.IsCompleted);
            Assert.Equal((level, collection), (Player.CosmeticsState!.TileStates[tile].Level, Has("e_resource_collection_level")));
        }

        Assert.Equal((0, 0), (Has("e_resource_tile_sweet"), Has("e_resource_tile_upgrade")));
        Assert.Equal(tile, Player.CosmeticsState.EquippedTileEtid);
        Assert.False(Part("BoostContainer").ActiveInHierarchy);
        _app.Do(Dialog.OnEscapePressed);
        _app.RunFor(1);
        Assert.True(closed.IsCompletedSuccessfully);
        Assert.Empty(_app.Log.Errors);
    }

    [Fact]
    public void WhatCanNotBePaidIsNotBought()
    {
        // One less than the 30 that the first purchase costs.
        Give("e_resource_tile_sweet", 29);
        Open(Find("e_tile_doughnut"));
        Press("GetButton");
        _app.RunFor(2);
        Assert.Single(_app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<TileOutOfResourceDialog>()));
        Assert.Null(Player.CosmeticsState);
        Assert.Equal(29, Has("e_resource_tile_sweet"));
    }

    [Fact]
    public void CollectionLevelsOpenTheSetsInTurnAndRewardAllOthers()
    {
        var manager = ServiceLocator.CollectionLevelManager;
        // Pairs of collection level and number of sets open from there on: one set at level 3, two
        // at level 10.
        Assert.Equal([(3, 1), (10, 2)], manager.NumTileSetUnlockCounterByCollectionLevel.Select(pair => (pair.Key, pair.Value)));
        Assert.All(manager.CollectionLevelUnlocks, reward => Assert.NotNull(reward.Grant));
        Assert.True(manager.CollectionLevelUnlocks[^1].CollectionLevelThreshold >= 500);
        Give("e_resource_collection_level", 3);
        Assert.Equal(1, Player.GetCounterValue(CollectionLevelManager.SetUnlockCounter));
        Assert.Equal([3, 10], new[] { "e_tile_set_garden", "e_tile_set_sky" }.Select(set => manager.FindLevelThatUnlocks(Player, ET.Get(Find(set))!.Components.TileSet)!.Value));
    }

    /// <summary>
    /// Searched anew on each use; Single throws unless exactly one such dialog is in the scene.
    /// </summary>
    private TileEquipDialog Dialog => _app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<TileEquipDialog>()).Single();

    private static int Find(string name) => Player.GetEntityTemplateByNameThisIsExpensive(name)!.EntityTemplateId;

    private static int Has(string resource) => Player.GetResourceValue(Find(resource), GameTime.Now, includeExpiring: true);

    private void Give(string resource, int amount) =>
        _app.Do(() => Player.GrantResource(Find(resource), amount, GameTime.Now, new GrantContext(GrantContextType.Admin)));

    /// <summary>
    /// The returned task stays pending while the dialog is open, which lets a test tell when it
    /// closes.
    /// </summary>
    private Task<bool> Open(int tile)
    {
        var closed = _app.Do(() => TileEquipDialog.Display(tile, ET.Get(ET.Get(tile)!.Components.TileStyle.TileSetEtid)!.Components.TileSet));
        _app.RunFor(1);
        return closed;
    }

    /// <summary>
    /// Finds inactive objects too, so a hidden part can be checked; the name must be unique in the
    /// whole scene.
    /// </summary>
    private SceneObject Part(string name) => _app.Scene.Roots.SelectMany(root => root.Subtree(true)).Single(part => part.Name == name);

    private void Press(string name) => _app.Do(Part(name).GetComponent<Button>()!.SimulateClick);
}
