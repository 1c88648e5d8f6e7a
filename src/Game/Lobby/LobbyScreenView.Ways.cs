namespace Studio.Game;

// Opens tabs from anywhere in the game.
public sealed partial class LobbyScreenView
{
    /// <summary>Opens a tab. Closes all dialogs, and returns to the lobby first if the player is on another screen.</summary>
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
