/*
 * Shows the decoration worlds at different stages, in the lobby's tab, in dialogs and as a whole
 * screen. Build writes the progress and the number of bricks into the player's state, and the
 * scenes then open a view that displays them. It has to run before the view opens. Build only adds
 * completed tasks and worlds and never removes any, so it expects a player without progress in the
 * worlds.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The worlds that players build.</summary>
public static class WorldScenes
{
    public static Task WorldEmpty() => OpenTab(worlds: 0, pieces: 0, bricks: 5);

    public static Task WorldHalf() => OpenTab(worlds: 1, pieces: 5, bricks: 23);

    public static Task WorldTooDear() => OpenTab(worlds: 2, pieces: 8, bricks: 3);

    /// <summary>The player can build the last missing piece of the first world.</summary>
    public static Task WorldLastPiece() => OpenTab(worlds: 0, pieces: 9, bricks: 40);

    /// <summary>A new piece lands in its place.</summary>
    public static async Task WorldPieceLands()
    {
        // Four pieces are built in the second world, and there are 40 bricks to pay for the fifth,
        // which the click builds.
        await OpenTab(worlds: 1, pieces: 4, bricks: 40);
        await Touch.Click("TaskIcon");
    }

    /// <summary>
    /// The indexes 0 to 2 count as completed. The number of pieces would matter only for a world at
    /// index 3.
    /// </summary>
    public static Task WorldsAllBuilt() => OpenTab(worlds: 3, pieces: 0, bricks: 0);

    public static void WorldCompleted() => SampleGame.OverLobby(() =>
    {
        Build(worlds: 1, pieces: 0, bricks: 0);
        var world = DecorationWorlds.Sequence[0];
        DecorationCompletedDialog.Display([.. world.CompletionRewards], world.CompletedGalleryImage);
    });

    public static void WorldList() => SampleGame.OverLobby(() =>
    {
        Build(worlds: 1, pieces: 6, bricks: 0);
        DecorationGalleryDialog.Display();
    });

    public static void WorldNews() => SampleGame.Announce(KnownETs.FeatureDecoration);

    /// <summary>A chest that contains bricks.</summary>
    public static async Task WorldChest()
    {
        // Takes the fourth chest of the tuning list, so the list needs at least four entries.
        var chest = ET.Get(KnownETs.FeatureTurnsProgressChest)!.Components.TurnProgressChest.Tuning[3];
        SampleGame.OverLobby(() => ChestOverlayDialog.Display(chest.ChestType, chest.Grants, systemDialog: false).WrapErrors());
        await Touch.Wait(1);
        await Touch.Click("ChestAnimator");
        await Touch.Wait(1.5);
    }

    public static void WorldHelp() => SampleGame.OverLobby(DecorateTutorialDialog.Display);

    /// <summary>The full-screen version that the feature bar opens.</summary>
    public static Task WorldWholeScreen()
    {
        Build(worlds: 2, pieces: 7, bricks: 9);
        return DecorationScene.Load();
    }

    private static Task OpenTab(int worlds, int pieces, int bricks)
    {
        Build(worlds, pieces, bricks);
        SampleGame.OpenLobby();
        return Touch.Click("DecorationTabButton");
    }

    /// <summary>Sets the number of completed worlds, of pieces built in the next one, and of bricks.</summary>
    private static void Build(int worlds, int pieces, int bricks)
    {
        var player = GameState.Player;
        (player.PlayerStats ??= new()).GamesPlayed = 40;
        player.Flags["decorate_tutorial"] = 1;
        // Grants the difference to the current amount, which may be negative: with 50 bricks and a
        // target of 5, it grants -45. Expiring bricks count too, so that the total is right.
        player.GrantResource(KnownETs.ResourceDecorate, bricks - player.GetResourceValue(KnownETs.ResourceDecorate, GameTime.Now, includeExpiring: true), GameTime.Now, new GrantContext(GrantContextType.Admin));
        for (int i = 0; i < DecorationWorlds.Sequence.Count; i++)
        {
            int world = DecorationWorlds.Sequence[i].TaskWorldEtid;
            var chains = ServiceLocator.Task.GetTaskChains(DecorationWorlds.GroupOf(world));
            // Goes through the chains in turn, first all first steps, then all second ones, up to
            // the fourth. Chains A with three tasks and B with two give A0, B0, A1, B1, A2.
            var inTurn = Enumerable.Range(0, 4).SelectMany(step => chains.Where(chain => step < chain.Count).Select(chain => chain[step]));
            // Completed worlds get up to ten tasks, the next world gets the requested pieces, and
            // later ones get none.
            player.CompletedTasks.Add(inTurn.Take(i < worlds ? 10 : i == worlds ? pieces : 0));
            if (i < worlds)
            {
                player.CompletedDecorationWorlds.Add(world);
            }
        }
    }
}
