/*
 * Opens the consent form over the lobby, with null for the first time and true for later.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The question about consent to adverts.</summary>
public static class ConsentScenes
{
    public static void FirstTime() => SampleGame.OverLobby(() => ConsentForm.Display(null).WrapErrors());

    public static void Later() => SampleGame.OverLobby(() => ConsentForm.Display(true).WrapErrors());
}
