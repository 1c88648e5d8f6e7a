namespace Studio.Game;

/// <summary>The functions of the lobby screen that tutorials use.</summary>
public interface ILobbyTour
{
    /// <summary>Opens a tab by its name. Does nothing if the name is unknown.</summary>
    void ClickTab(string tabName);

    /// <summary>Stops the carousel from turning, at the first card of this kind if there is one.</summary>
    void LockCarousel(string carouselItemType);

    /// <summary>Lets the carousel turn automatically again.</summary>
    void ReleaseCarousel();

    /// <summary>Opens the album's help, like its button.</summary>
    void ShowAlbumHelp();
}
