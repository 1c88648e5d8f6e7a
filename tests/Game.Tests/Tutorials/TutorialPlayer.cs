using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Somebody who does what the guide of a tutorial asks for, and knows no more than the screen shows.</summary>
internal static class TutorialPlayer
{
    /// <summary>Taps on the next thing that a tutorial wants, or waits a moment for it; false when there is no tutorial.</summary>
    public static bool FollowTutorial(this StartedGame game)
    {
        if (ServiceLocator.UXScripts.ActiveDriver is not { } driver)
        {
            return false;
        }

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
            // A finger goes where the light is.
            game.Run(0.5);
            game.TapAt(TouchedGame.MiddleOf(item.HighlightedGO));
        }

        game.Run(0.2);
        return true;
    }

    private static SceneObject? FindContinueButton() => SceneBindings.Instance!.UI.FTUE.BaseCanvas.GetComponentsInChildren<TutorialTextLayout>()
        .Select(text => text.ContinueButton).FirstOrDefault(button => button.ActiveInHierarchy);
}
