using Studio.Game;

namespace Studio.Gallery;

public static class TutorialScenes
{
    /// <summary>A spotlight on one part, and a text to go on from.</summary>
    public static void Spotlight() => SampleGame.OverLobby(() =>
    {
        Mark("CoinWidget", "gems");
        var script = GameState.Player.GetEntityTemplateById(KnownETs.FtueLobbyNewGame)!.Clone();
        var action = script.Components.Uxscript.States[0].Actions[0];
        action.ShowUnderlay = false;
        action.HighlightElements[0] = new UXHighlightElement { Name = "gems", UseSpotlight = true };
        action.TutorialOverlay.GestureType = "";
        action.TutorialOverlay.OverlayType = UxTutorialOverlayType.HalfBottomCenter;
        action.TutorialOverlay.ShowContinueButton = true;
        ServiceLocator.UXScripts.BeginUXScript(script);
    });

    private static void Mark(string part, string key)
    {
        var node = ServiceLocator.UI.SceneCanvas.Find(part)!;
        node.SetActive(false);
        node.AddComponent<UXHighlightableElement>().HighlightKey = key;
        node.SetActive(true);
    }
}
