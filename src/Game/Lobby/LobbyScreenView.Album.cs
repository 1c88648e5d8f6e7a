namespace Studio.Game;

// The album's tab is there while an album runs that the player has begun.
public sealed partial class LobbyScreenView
{
    private static AlbumEventManager Albums => ServiceLocator.AlbumEventManager;

    /// <summary>The album has ended while its tab was open.</summary>
    public void OnAlbumEventExpired()
    {
        OnHomeButtonClicked();
        ShowAlbumTab();
        ShowTabBar();
    }

    /// <summary>Tells how many cards the player has not looked at.</summary>
    public void ShowAlbumDot()
    {
        var album = Albums.ShouldShowAlbumFeature() ? Albums.GetActiveAlbumEvent() : null;
        AlbumTabButton?.ShowBadge(album is not null && Albums.IsAnyCardNew(album) ? Albums.GetNumOfNewCards(album) : 0);
    }

    private void ShowAlbumTab()
    {
        AlbumTabButton.SafeSetActive(Albums.ShouldShowAlbumFeature());
        ShowAlbumDot();
    }

    /// <summary>Introduces the album that runs; its tab is there from then on.</summary>
    internal async Task BeginAlbum()
    {
        await AlbumEventIntroDialog.Display(Albums.GetActiveAlbumEvent()!);
        if (!IsDestroyed)
        {
            ShowAlbumTab();
            ShowTabBar();
        }
    }
}
