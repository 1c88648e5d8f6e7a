/*
 * Lets a tutorial press a tab, hold the carousel still at one item and open the album's help.
 * Locking stores the carousel it finds, and releasing restarts auto-scroll on that same one.
 */
using Studio.Engine;

namespace Studio.Game;

// The parts of the lobby that tutorials control.
public sealed partial class LobbyScreenView : ILobbyTour
{
    private LobbyCarouselView? _lockedCarousel;

    /// <summary>
    /// Does nothing if no tab has this name.
    /// </summary>
    void ILobbyTour.ClickTab(string tabName) => TabContainer.TabButtons.Find(button => button.TabName == tabName)?.OnClicked();

    void ILobbyTour.LockCarousel(string carouselItemType)
    {
        _lockedCarousel = SceneObject.GetComponentInChildren<LobbyCarouselView>();
        _lockedCarousel?.ToggleAutoScroll(false);
        _lockedCarousel?.ScrollToItemType(carouselItemType);
    }

    void ILobbyTour.ReleaseCarousel() => _lockedCarousel.Live()?.ToggleAutoScroll(true);

    void ILobbyTour.ShowAlbumHelp() => (AlbumTabButton?.Contents as AlbumTabContent)?.OnHelpClicked().WrapErrors();
}
