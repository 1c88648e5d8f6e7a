/*
 * Shows the tab with the dice styles, and the dialog for a single style. Both start with Collect,
 * which gives the player styles at the levels 1 to 4, one part of another style, and resources.
 * Its parameter selects the experiment's variant: styles collected in parts, or bought. OpenTab
 * puts the tab straight on the canvas, while Open shows the dialog over the lobby.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The dice styles that players collect.</summary>
public static class TileScenes
{
    public static void Collection() => OpenTab(parts: true);

    /// <summary>A set that is unlocked at a higher level.</summary>
    public static void LockedSet()
    {
        // OpenTab returns the tab after displaying it, so the list can be scrolled to its end at
        // once.
        var list = OpenTab(parts: true).Scroller;
        list.ScrollPosition = list.ScrollSize;
    }

    /// <summary>The variant in which styles are bought instead of collected in parts.</summary>
    public static void CollectionForSale() => OpenTab(parts: false);

    /// <summary>
    /// The empty name makes Open use the id -1 and the premium set.
    /// </summary>
    public static void Classic() => Open("", parts: true);

    /// <summary>
    /// Collect gives this style one part but no level, so it isn't owned yet.
    /// </summary>
    public static void FoundInPart() => Open("e_tile_lollipop", parts: true);

    public static void ForSale() => Open("e_tile_lollipop", parts: false);

    /// <summary>
    /// Collect puts this style at level 2, which leaves room for an upgrade.
    /// </summary>
    public static void Upgrade() => Open("e_tile_doughnut", parts: true);

    public static void UpgradeForBoth() => Open("e_tile_doughnut", parts: false);

    /// <summary>
    /// Collect puts this style at level 4, the highest it gives out, and equips it.
    /// </summary>
    public static void TopLevel() => Open("e_tile_strawberry", parts: true);

    public static async Task Upgraded()
    {
        Upgrade();
        await Touch.Wait(1);
        await Touch.Click("BoostButton");
        await Touch.Wait(2.5);
    }

    public static void TooLittle() => SampleGame.OverLobby(() => TileOutOfResourceDialog.Display(null));

    private static TilesTabContent OpenTab(bool parts)
    {
        Collect(parts);
        var tab = EngineApp.Current.Layouts.Create<TilesTabContent>("UI/Tiles/TilesTab", ServiceLocator.UI.SceneCanvas);
        tab.Display();
        return tab;
    }

    private static void Open(string tile, bool parts) => SampleGame.OverLobby(() =>
    {
        Collect(parts);
        int etid = tile.Length == 0 ? -1 : Find(tile);
        // Goes from the style's template to the id of its set, and from there to the set's
        // template. The id -1 has no style template to start from.
        var set = etid == -1 ? ET.Get(KnownETs.PremiumTileSet)! : ET.Get(ET.Get(etid)!.Components.TileStyle.TileSetEtid)!;
        TileEquipDialog.Display(etid, set.Components.TileSet).WrapErrors();
    });

    /// <summary>Sets up styles at every level: one in use, one partly collected, and one set still locked.</summary>
    private static void Collect(bool parts)
    {
        var player = GameState.Player;
        player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string>());
        // 1 selects the variant with parts, 0 the one in which styles are for sale.
        player.ExperimentOverrides[ExperimentNames.CosmeticMetaV2] = parts ? 1 : 0;
        var state = player.CosmeticsState = new();
        foreach (var (tile, level) in new[] { ("e_tile_strawberry", 4), ("e_tile_doughnut", 2), ("e_tile_sunflower", 3), ("e_tile_cactus", 1) })
        {
            state.TileStates[Find(tile)] = new() { Level = level };
        }

        state.EquippedTileEtid = Find("e_tile_strawberry");
        state.TilePartsByTileEtid[Find("e_tile_lollipop")] = 1;
        player.Counters[CollectionLevelManager.SetUnlockCounter] = 1;
        foreach (var (resource, amount) in new[] { ("e_resource_tile_sweet", 70), ("e_resource_tile_garden", 12), ("e_resource_tile_upgrade", 80), ("e_resource_collection_level", 7) })
        {
            // Adds to what the player has, so the amounts are exact only for a player who starts
            // without these resources.
            player.GrantResource(Find(resource), amount, GameTime.Now, new GrantContext(GrantContextType.Admin));
        }

        // Comes last, so that the manager starts with the finished styles, counter and collection
        // level.
        ServiceLocator.CollectionLevelManager.Init(player, GameTime.Now);
    }

    private static int Find(string name) => GameState.Player.GetEntityTemplateByNameThisIsExpensive(name)!.EntityTemplateId;
}
