/*
 * Plays the tutorial scripts above the lobby, and stops at the moment that a scene wants to show.
 * Lead finds a script by name and starts it after the lobby scene, and Tiles then clicks through
 * its steps. Spotlight instead changes a copy of an existing script, and uses Mark to give the
 * script an element to highlight.
 */
using Studio.Game;

namespace Studio.Gallery;

public static class TutorialScenes
{
    /// <summary>A spotlight on one element, and a text with a continue button.</summary>
    public static void Spotlight() => SampleGame.OverLobby(() =>
    {
        Mark("CoinWidget", "gems");
        // The changes below go into a clone, so the script in the content stays as it is.
        var script = GameState.Player.GetEntityTemplateById(KnownETs.FtueLobbyNewGame)!.Clone();
        var action = script.Components.Uxscript.States[0].Actions[1];
        action.ShowUnderlay = false;
        // The name has to equal the key that Mark gave to the widget, or the spotlight has no
        // target.
        action.HighlightElements[0] = new UXHighlightElement { Name = "gems", UseSpotlight = true };
        action.TutorialOverlay.GestureType = "";
        action.TutorialOverlay.OverlayType = UxTutorialOverlayType.HalfBottomCenter;
        action.TutorialOverlay.ShowContinueButton = true;
        ServiceLocator.UXScripts.BeginUXScript(script);
    });

    public static Task FirstGift() => Lead("e_ftue_tiles");

    public static async Task Tiles()
    {
        await Lead("e_ftue_tiles");
        await Touch.Click("ContinueButton");
        await Touch.Wait(1);
        await Touch.Click("CollectButton");
        await Touch.Wait(2);
    }

    public static Task Leagues() => Lead("e_ftue_leagues");

    public static Task Events() => Lead("e_ftue_events");

    public static async Task FirstCollectionLevel()
    {
        GameState.Player.PlayerStats = new() { GamesPlayed = 2 };
        // Awaited before the lobby is built, so the level is granted by the time its dialog opens.
        await GrantResourceCommand.Create(KnownETs.ResourceCollectionLevel, 1, "gallery", null).Enqueue();
        SampleGame.OverLobby(() => CollectionLevelDialog.Display("gallery", 1).WrapErrors());
        await Touch.Wait(3);
    }

    private static async Task Lead(string script)
    {
        await LobbyScenes.SixtyMatches();
        // Single throws if no script or more than one has this name, so a renamed script fails
        // here at once.
        ServiceLocator.UXScripts.BeginUXScript(GameState.Player.GetEntityTemplatesByTag(EntityTag.Uxscript, includeAbstract: false).Single(et => ET.GetName(et.EntityTemplateId) == script));
        await Touch.Wait(2.5);
    }

    private static void Mark(string part, string key)
    {
        var node = ServiceLocator.UI.SceneCanvas.Find(part)!;
        // The node is inactive while it gets the component, so the key is already set when the
        // node becomes active again.
        node.SetActive(false);
        node.AddComponent<UXHighlightableElement>().HighlightKey = key;
        node.SetActive(true);
    }
}
