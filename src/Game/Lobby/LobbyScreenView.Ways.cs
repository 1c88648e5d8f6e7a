namespace Studio.Game;

// The way to a tab from anywhere.
public sealed partial class LobbyScreenView
{
    /// <summary>Opens a tab, wherever the player is: all dialogs close, and another screen makes way.</summary>
    public static void GoTo(string tabName)
    {
        ServiceLocator.UI.CloseOpenDialogs();
        if (Current is { } lobby)
        {
            ((ILobbyTour)lobby).ClickTab(tabName);
        }
        else
        {
            SetAutoOpenTab(tabName);
            ServiceLocator.UI.ActiveScene?.ShowScreen(MainScene.LobbyScreenViewId, back: true);
        }
    }
}
