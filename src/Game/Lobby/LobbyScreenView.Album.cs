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

    /// <summary>Begins an album with the player, if there is one to begin. Whoever was away for long then gets what else has been won.</summary>
    private bool IntroduceAlbum()
    {
        if (!Albums.IsAlbumEventActive() || Albums.ShouldShowAlbumFeature() || ServiceLocator.UI.IsDialogOpen)
        {
            return false;
        }

        BeginAlbum(Albums.GetActiveAlbumEvent()!).WrapErrors();
        return true;
    }

    private async Task BeginAlbum(AlbumEventComponent album)
    {
        await AlbumEventIntroDialog.Display(album);
        if (!IsDestroyed)
        {
            ShowAlbumTab();
            ShowTabBar();
            await (TabContainer.ActiveTab?.Contents?.PromptInterstitial() ?? Task.CompletedTask);
        }
    }
}
