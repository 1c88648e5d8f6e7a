/*
 * Locks the carousel through ILobbyTour, then raises CarouselLocked after a short delay.
 */
namespace Studio.Game;

/// <summary>Stops the lobby's carousel at a kind of card until the script ends.</summary>
public sealed partial class UXScriptActionLockCarousel : IUXScriptAction
{
    private const int EventDelayMs = 250;

    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig)
    {
        if (ServiceLocator.UI.ActiveScreen is ILobbyTour lobby)
        {
            lobby.LockCarousel(CarouselItemType);
            // Registered only if a lobby was locked, and bound to that instance, so the release
            // doesn't depend on which screen is active later.
            driver.AtEnd(lobby.ReleaseCarousel);
        }

        // Also runs outside the lobby, so the event doesn't depend on a lock.
        DelayViewEvent().WrapErrors();
    }

    private static async Task DelayViewEvent()
    {
        await GameApp.Current.Waits.Milliseconds(EventDelayMs);
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { CarouselLocked = new() });
    }
}
