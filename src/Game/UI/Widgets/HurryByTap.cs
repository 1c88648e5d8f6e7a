using Studio.Engine;

namespace Studio.Game;

/// <summary>While this component is active, a tap outside of all buttons speeds up every animation in the game.</summary>
public sealed class HurryByTap : Component
{
    protected override void Update()
    {
        if (App.Input.HasTouchedNothing && !ServiceLocator.UI.CurrentlyDisplayedDialogs.Values.Any(dialog => dialog.Live()?.BaseParameters.KeepsPace == true))
        {
            App.Clock.Hurry();
        }
    }
}
