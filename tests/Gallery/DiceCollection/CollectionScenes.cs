/*
 * Shows turn chests, the dice that players collect from parts, and the ladder of collection
 * levels. Collect comes first in each scene, directly or through a helper: it replaces the
 * player's statistics and cosmetics, sets the experiment, and grants the level. Whatever a scene
 * wants to differ from that has to be set after Collect and before the view is created. Resource,
 * Part and Find build the grants and look up templates by name.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The turn chests, the parts of dice in them, and the collection's levels.</summary>
public static class CollectionScenes
{
    /// <summary>A chest that completes one die and contains parts of another.</summary>
    public static Task ChestWithParts() => OpenChest(Part("e_tile_lollipop", 2), Part("e_tile_candy", 1), Resource(KnownETs.ResourceTileUpgrade, 10));

    public static Task ChestWithTwoDice() =>
        OpenChest(Part("e_tile_lollipop", 2), Part("e_tile_candy", 2), Resource(KnownETs.ResourceTileUpgrade, 10), Resource(KnownETs.Gems, 5));

    private static async Task OpenChest(params Grant[] grants)
    {
        SampleGame.OverLobby(() =>
        {
            Collect(3);
            // Sets the parts to the amounts in the chest, because the dialog is only handed the
            // grants. This is an assignment, not an addition: in ChestWithTwoDice, the candy die
            // goes from 1 part to 2, and the lollipop die stays at 2.
            foreach (var part in grants.Where(grant => grant.GrantType == GrantType.TilePartGrant))
            {
                GameState.Player.CosmeticsState.TilePartsByTileEtid[part.GrantSubjectId] = part.GrantAmount;
            }

            ChestOverlayDialog.Display("wood", grants, systemDialog: false).WrapErrors();
        });
        await Touch.Wait(1.2);
        await Touch.Click("ChestOverlay");
        await Touch.Wait(4);
    }

    /// <summary>The chest's button in the feature bar.</summary>
    public static void ChestAtHome()
    {
        Collect(3);
        SampleGame.AddFeatureBar();
        SampleGame.OpenLobby();
    }

    /// <summary>All dice that can be collected.</summary>
    public static void AllDice() => SampleGame.OverLobby(() =>
    {
        Collect(3);
        var grid = EngineApp.Current.Layouts.Create<Grid>("UI/Sample/DiceGrid", ServiceLocator.UI.SceneCanvas);
        int shown = 0;
        // Goes through the styles of all sets, and leaves out ids that aren't positive.
        foreach (int tile in ServiceLocator.CollectionLevelManager.TileSetEts.SelectMany(set => set.Components.TileSet.TileStyleEtids).Where(id => id > 0))
        {
            // Arguments are evaluated from left to right, so the first one still sees the old
            // value of shown. It runs from 1 to 6, and the last one rises after six dice, from 1
            // to 4 and then over again. For shown = 7, they are 2 and 2.
            EngineApp.Current.Layouts.Create<GameDice>("UI/MatchScreen/GameDice", grid.SceneObject).ShowTile(1 + (shown % 6), tile, 1 + (shown++ / 6 % 4));
        }
    });

    /// <summary>The dice with buttons to switch between all styles.</summary>
    public static async Task Showcase()
    {
        Collect(3);
        var dice = EngineApp.Current.Layouts.Create<DiceMaterialCycler>("UI/Sample/DiceShowcase", ServiceLocator.UI.SceneCanvas);
        // The only entry without a look, as tiles for which DiceLook returns null are filtered out
        // below.
        dice.DiceStyles.Add(null);
        dice.DiceStyles.AddRange(ServiceLocator.CollectionLevelManager.TileSetEts.SelectMany(set => set.Components.TileSet.TileStyleEtids).Select(tile => DiceLook.Of(tile, 3)).Where(look => look is not null));
        // Moves on by one style before the button is used to go back.
        dice.SetNextDiceMaterial();
        await Touch.Wait(0.5);
        await Touch.Click("PreviousButton");
    }

    /// <summary>The dice on the home screen have the player's style, and hop.</summary>
    public static async Task DiceAtHome()
    {
        Collect(3);
        GameState.Player.CosmeticsState.EquippedTileEtid = Find("e_tile_lollipop");
        // Must come after Collect, which replaces the statistics and sets 10 games.
        GameState.Player.PlayerStats.GamesPlayed = 1;
        SampleGame.OpenLobby();
        await Touch.Wait(1);
        await Touch.Click("DiceButton");
    }

    /// <summary>Two of today's chests have been opened.</summary>
    public static void ChestHelp() => SampleGame.OverLobby(() =>
    {
        Collect(3);
        // The index counts from zero, so 2 means that the third chest is in progress, with 3200 of
        // 8000 points.
        GameState.Player.TurnProgressChestState = new()
        {
            CurrentDayIndex = TurnProgressChestManager.GetCurrentDailyIndex(GameTime.NowLocal),
            CurrentChestIndex = 2,
            CurrentThreshold = 8000,
            CurrentProgress = 3200,
        };
        ChestHelpDialog.Display().WrapErrors();
    });

    /// <summary>Two rewards can be claimed.</summary>
    public static void Ladder() => OpenLadder(12, 0);

    public static void LadderAtTheStart() => OpenLadder(0, 0);

    /// <summary>A new die raises the level, which earns a reward.</summary>
    public static async Task Climbing()
    {
        // The player already has level 3 when the dialog opens; the 1 only tells it how large the
        // increase was.
        OpenLadder(3, 1);
        await Touch.Wait(2);
    }

    public static void LevelHelp() => SampleGame.OverLobby(() =>
    {
        Collect(3);
        CollectionHelpDialog.Display().WrapErrors();
    });

    public static async Task NewSet()
    {
        SampleGame.OverLobby(() =>
        {
            Collect(3);
            UnlockTileSetDialog.Display(ET.Get(Find("e_tile_set_garden"))!).WrapErrors();
        });
        await Touch.Wait(1.5);
    }

    /// <summary>The announcement of the second set.</summary>
    public static void NewDice() => SampleGame.OverLobby(() =>
    {
        Collect(3);
        NewTilesDialog.Display();
    });

    private static void OpenLadder(int level, int increase) => SampleGame.OverLobby(() =>
    {
        Collect(level);
        // Takes the thresholds 1 and 6 off the uncollected ones, so that their rewards count as
        // claimed. This follows Collect, which grants the level.
        GameState.Player.CollectionLevelThresholdsUncollected.Remove(1);
        GameState.Player.CollectionLevelThresholdsUncollected.Remove(6);
        CollectionLevelDialog.Display("gallery", increase).WrapErrors();
    });

    private static void Collect(int level)
    {
        var player = GameState.Player;
        // The empty configuration comes first, then the override that selects variant 1 of the
        // experiment.
        player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string>());
        player.ExperimentOverrides[ExperimentNames.CosmeticMetaV2] = 1;
        player.PlayerStats = new PlayerStatistics { GamesPlayed = 10 };
        // Replaces the whole cosmetics state, so styles and parts from before are gone.
        player.CosmeticsState = new() { TilePartsByTileEtid = { [Find("e_tile_lollipop")] = 2, [Find("e_tile_candy")] = 1 } };
        player.CosmeticsState.UnlockTile(Find("e_tile_lollipop"));
        ServiceLocator.CollectionLevelManager.Init(player, GameTime.Now);
        // Adds to the level the player already has instead of setting it, so the result equals the
        // parameter only for a player who starts at zero.
        player.GrantResource(KnownETs.ResourceCollectionLevel, level, GameTime.Now, new GrantContext(GrantContextType.Admin));
    }

    private static Grant Resource(int etid, int amount) => new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = etid, GrantAmount = amount };

    private static Grant Part(string tile, int amount) => new() { GrantType = GrantType.TilePartGrant, GrantSubjectId = Find(tile), GrantAmount = amount };

    /// <summary>
    /// Searches by name, which the called method's own name says is expensive. A name without a
    /// template ends in an exception here.
    /// </summary>
    private static int Find(string name) => GameState.Player.GetEntityTemplateByNameThisIsExpensive(name)!.EntityTemplateId;
}
