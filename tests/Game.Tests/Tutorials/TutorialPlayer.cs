/*
 * Plays tutorials the way a player would. FollowTutorial does one step and tells whether a
 * tutorial was running, so a caller can repeat it until it returns false or enough steps are done.
 * MakeNewsOnly prepares the player record beforehand so that one chosen tutorial is left, and
 * ReadOn clears away dialogs.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Follows tutorials, knowing only what the screen shows.</summary>
internal static class TutorialPlayer
{
    /// <summary>Taps the next thing that a tutorial asks for, or waits for it. Returns false if no tutorial is running.</summary>
    public static bool FollowTutorial(this StartedGame game)
    {
        if (ServiceLocator.UXScripts.ActiveDriver is not { } driver)
        {
            return false;
        }

        // A grant dialog and a continue button are answered before any highlight. If there is
        // nothing to tap, only the 0.2 seconds at the end pass, and the call still counts as a
        // step.
        if (game.Top is SingleTimeGrantDialog)
        {
            game.Tap("CollectButton");
        }
        else if (game.Do(() => FindContinueButton()) is { } button)
        {
            game.Tap(button);
        }
        else if (driver.HighlightedItems.FirstOrDefault() is { } item)
        {
            // Tap the highlighted object.
            game.Run(0.5);
            game.TapAt(TouchedGame.MiddleOf(item.HighlightedGO));
            // Waiting for the highlight to go keeps the next call from tapping the same object
            // again.
            game.WaitUntil(() => !driver.HighlightedItems.Contains(item), 5, $"{driver.ScriptName} asks for a tap, and then misses it");
        }

        game.Run(0.2);
        return true;
    }

    /// <summary>Marks everything except this tutorial as already announced.</summary>
    public static void MakeNewsOnly(this StartedGame game, string name) => game.Do(() =>
    {
        // These changes go straight into the player record, so a caller that kills the game must
        // save them first.
        var player = GameState.Player;
        player.Flags["last_news_after_match"] = -1;
        player.Flags.Remove("last_word_after_match");
        player.SeenMotds.Add(ServiceLocator.MOTDs.GetRelevantMOTDs().Select(message => message.Id));
        if (ServiceLocator.AlbumEventManager.GetActiveAlbumEvent() is { } album)
        {
            ServiceLocator.AlbumEventManager.GetAlbumEventState(album.EventEtid).EventIntroPopupSeen = true;
        }

        foreach (var feature in player.GetEntityTemplatesByTag(EntityTag.Feature, includeAbstract: false))
        {
            FtueUnlockingFeaturesManager.GetState(player).NewDialogSeenCountByFeatureEtid[feature.EntityTemplateId] = 1;
        }

        foreach (var script in player.GetEntityTemplatesByTag(EntityTag.Uxscript, includeAbstract: false).Where(script => ET.GetName(script.EntityTemplateId) != name))
        {
            player.MarkUXScriptComplete(script);
        }
    });

    /// <summary>Reads and closes all open dialogs.</summary>
    public static void ReadOn(this StartedGame game)
    {
        // Dialogs that open when another closes are read too. The 40 tries, half a second apart,
        // are for all of them together and not for each one.
        for (int tries = 0; game.Top is { } dialog; tries++)
        {
            Assert.True(tries < 40, $"{dialog} does not close");
            if (!game.TapAny("ContinueButton", "DoneButton", "GotItButton", "CollectButton", "CloseButton"))
            {
                game.PressBack();
            }

            game.Run(0.5);
        }
    }

    /// <summary>
    /// Skips buttons that are hidden, and returns null if none is visible.
    /// </summary>
    private static SceneObject? FindContinueButton() => SceneBindings.Instance!.UI.FTUE.BaseCanvas.GetComponentsInChildren<TutorialTextLayout>()
        .Select(text => text.ContinueButton).FirstOrDefault(button => button.ActiveInHierarchy);
}
