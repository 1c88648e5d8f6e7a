using Studio.Engine;

namespace Studio.Game;

/// <summary>While this is seen, a tap beside all buttons hurries what moves, here and everywhere.</summary>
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
