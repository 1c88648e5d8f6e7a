/*
 * Brings the lobby to the front, selects the tab, and then raises UxForcedTabShown.
 */
namespace Studio.Game;

/// <summary>Opens one of the lobby's tabs.</summary>
public sealed partial class UXScriptActionShowHomeTab : IUXScriptAction
{
    private const int EventDelayMs = 100;

    public bool LeadsAway => true;

    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig) => ShowHomeTab().WrapErrors();

    private async Task ShowHomeTab()
    {
        // The tab can only be clicked once the lobby is returned. Without an active scene, or with
        // another kind of result, the click is skipped but the event is still raised.
        if (ServiceLocator.UI.ActiveScene is { } scene
            && await scene.BeginShowScreenAsync("Lobby", null, immediate: false, back: true, TransitionType.Swipe) is ILobbyTour lobby)
        {
            lobby.ClickTab(TabName);
        }

        await GameApp.Current.Waits.Milliseconds(EventDelayMs);
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { UxForcedTabShown = new() });
    }
}
