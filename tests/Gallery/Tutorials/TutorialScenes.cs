using Studio.Game;

namespace Studio.Gallery;

public static class TutorialScenes
{
    /// <summary>The first look at the lobby: a hand shows where the game begins.</summary>
    public static void LeadsToTheFirstGame() => SampleGame.OverLobby(() =>
    {
        var play = ServiceLocator.UI.SceneCanvas.Find("PlayButton")!;
        play.SetActive(false);
        play.AddComponent<UXHighlightableElement>().HighlightKey = "new_game";
        play.SetActive(true);
        ServiceLocator.UXScripts.BeginUXScript(GameState.Player.GetEntityTemplateById(KnownETs.FtueLobbyNewGame)!);
    });
}
