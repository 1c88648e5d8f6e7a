/*
 * Asks the active lobby for the album's help, then raises AlbumEventHelpDialogOpened after a short
 * delay.
 */
namespace Studio.Game;

/// <summary>Opens the album's help dialog.</summary>
public sealed partial class UXScriptActionOpenAlbumEventHelpDialog : IUXScriptAction
{
    private const int EventDelayMs = 250;

    public bool OpensDialog => true;

    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig)
    {
        (ServiceLocator.UI.ActiveScreen as ILobbyTour)?.ShowAlbumHelp();
        // Begin doesn't wait for the delay. The event is raised even if the active screen isn't a
        // lobby and no help was opened.
        DelayViewEvent().WrapErrors();
    }

    private static async Task DelayViewEvent()
    {
        await GameApp.Current.Waits.Milliseconds(EventDelayMs);
        ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { AlbumEventHelpDialogOpened = new() });
    }
}
