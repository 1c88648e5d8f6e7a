/*
 * Shows one page at a time, chosen by an index into the album's AlbumSubcategories.
 * AlbumTabContent passes itself to Init, then calls Show to open a page and Hide to close it,
 * while the arrow handlers call Show with a neighbouring index. Each Show redraws the cards,
 * restarts the fade and enqueues the command that clears the new marks. After that command the tab
 * refreshes its pages and badges.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows all cards of one page above the album's tab, with buttons for the neighbouring pages. Cards that were shown are no longer marked as new.
/// </summary>
public sealed class AlbumSubcategoryCardsOverlay : Component
{
    private const float FadeSeconds = 0.65f;

    public List<AlbumCardUI> Cards = [];
    public TextLabel AlbumTitleText = null!;
    public ProgressBar ProgressContainer = null!;
    public SceneObject CompletedContainer = null!;
    public SceneObject NextButton = null!;
    public SceneObject BackButton = null!;
    public TextLabel NavigationText = null!;
    public CanvasGroup CardsContainers = null!;

    private AlbumTabContent _tab = null!;
    private AlbumEventComponent _album = null!;
    private int _index;

    private AlbumEventSubcategory Page => _album.AlbumSubcategories[_index];

    public void Init(AlbumTabContent tab) => _tab = tab;

    public void Show(AlbumEventComponent album, int albumSubcategoryIndex)
    {
        (_album, _index) = (album, albumSubcategoryIndex);
        AlbumTitleText.Text = Loc.Named(Page.Name);
        // Must come before MarkNewCardsAsSeen, because the cards read their new marks here; that
        // way the badges still appear on this visit.
        Cards.ShowEach(Page.CardEtids, (card, etid) => card.DisplayInAlbum(album, etid));

        int owned = ServiceLocator.AlbumEventManager.GetNumOwnedCards(album, Page.CardEtids);
        int total = Page.CardEtids.Count;
        ProgressContainer.Setup(owned, total);
        ProgressContainer.SceneObject.SetActive(owned < total);
        CompletedContainer.SetActive(owned == total);
        UpdateNavigation();
        // Ends a fade still running from the previous page, which would otherwise change the alpha
        // along with the new one.
        CardsContainers.KillTweens();
        CardsContainers.Alpha = 0;
        SceneObject.SetActive(true);
        CardsContainers.FadeTo(1, FadeSeconds);
        MarkNewCardsAsSeen(album, Page).WrapErrors();
    }

    public void Hide() => SceneObject.SetActive(false);

    private void UpdateNavigation()
    {
        int pages = _album.AlbumSubcategories.Count;
        BackButton.SetActive(_index > 0);
        NextButton.SetActive(_index < pages - 1);
        // The index starts at 0, so index 2 of 8 pages reads 3/8.
        NavigationText.Text = $"{_index + 1}/{pages}";
    }

    private async Task MarkNewCardsAsSeen(AlbumEventComponent album, AlbumEventSubcategory page)
    {
        await AlbumCardsNewCardsSeenCommand.Create(album.EventEtid, page).Enqueue();
        // The overlay may have been destroyed while the command was awaited.
        if (!IsDestroyed)
        {
            _tab.RefreshSubcategories();
        }
    }

    /// <summary>
    /// Stays on the last page at the end: with 8 pages and index 7, Min(8, 7) gives 7 again.
    /// </summary>
    private void OnNextClicked() => Show(_album, Math.Min(_index + 1, _album.AlbumSubcategories.Count - 1));

    private void OnBackClicked() => Show(_album, Math.Max(_index - 1, 0));
}
