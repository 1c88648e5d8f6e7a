namespace Studio.Game;

/// <summary>What tutorials ask of the lobby's screen.</summary>
public interface ILobbyTour
{
    /// <summary>Shows a tab by its name; an unknown one changes nothing.</summary>
    void ClickTab(string tabName);

    /// <summary>Stops the carousel, at the first item of a kind if there is one.</summary>
    void LockCarousel(string carouselItemType);

    /// <summary>The carousel turns by itself again.</summary>
    void ReleaseCarousel();

    /// <summary>Opens the album's help, as its own button does.</summary>
    void ShowAlbumHelp();
}
