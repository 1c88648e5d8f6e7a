namespace Studio.Game;

// What tutorials ask of the lobby.
public sealed partial class LobbyScreenView : ILobbyTour
{
    void ILobbyTour.ClickTab(string tabName) => TabContainer.TabButtons.Find(button => button.TabName == tabName)?.OnClicked();

    void ILobbyTour.LockCarousel(string carouselItemType)
    {
        if (SceneObject.GetComponentInChildren<LobbyCarouselView>() is { } carousel)
        {
            carousel.ToggleAutoScroll(false);
            carousel.ScrollToItemType(carouselItemType);
        }
    }

    void ILobbyTour.ShowAlbumHelp() => (AlbumTabButton?.Contents as AlbumTabContent)?.OnHelpClicked().WrapErrors();
}
