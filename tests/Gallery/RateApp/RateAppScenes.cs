/*
 * Stages the rating prompt above the lobby in steps that build on each other: ThreeStars starts
 * with Ask, and Feedback continues ThreeStars with a longer wait.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The request to rate the game.</summary>
public static class RateAppScenes
{
    public static void Ask() => SampleGame.OverLobby(() => RateAppSoftPromptDialog.Display().WrapErrors());

    public static async Task ThreeStars()
    {
        Ask();
        await Touch.Wait(1);
        await Touch.Click("Star3");
        await Touch.Wait(0.6);
    }

    public static async Task Feedback()
    {
        await ThreeStars();
        await Touch.Wait(2);
    }
}
