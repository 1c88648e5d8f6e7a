namespace Studio.Game;

// What tutorials ask of the lobby.
public sealed partial class LobbyScreenView : ILobbyTour
{
    void ILobbyTour.ClickTab(string tabName) => TabContainer.TabButtons.Find(button => button.TabName == tabName)?.OnClicked();

    /// <summary>There is no carousel yet.</summary>
    void ILobbyTour.LockCarousel(string carouselItemType) { }

    /// <summary>There is no album yet.</summary>
    void ILobbyTour.ShowAlbumHelp() { }
}
