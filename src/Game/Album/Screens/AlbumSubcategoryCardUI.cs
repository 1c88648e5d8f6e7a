/*
 * Sums up one page of an album as a picture, a progress bar and badges, and opens that page when
 * clicked. AlbumTabContent passes itself to Init, which must happen before a click can work, and
 * calls Display when it refreshes its pages. Display also stores the album and index that OnClick
 * hands back to the tab.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A page in the album's overview.</summary>
public sealed class AlbumSubcategoryCardUI : Component
{
    public RectTransform IconContainer = null!;
    public TextLabel SubcategoryName = null!;
    public ProgressBar ProgressBarContainer = null!;

    /// <summary>Shows how many cards of the page are new.</summary>
    public SceneObject BadgeNew = null!;
    public TextLabel BadgeNewText = null!;
    public SceneObject BadgeCompleted = null!;

    private AlbumTabContent _tab = null!;
    private AlbumEventComponent _album = null!;
    private int _index;

    public void Init(AlbumTabContent tab) => _tab = tab;

    public void Display(AlbumEventComponent album, int albumSubcategoryIndex)
    {
        (_album, _index) = (album, albumSubcategoryIndex);
        var page = album.AlbumSubcategories[albumSubcategoryIndex];
        int owned = ServiceLocator.AlbumEventManager.GetNumOwnedCards(album, page.CardEtids);
        int total = page.CardEtids.Count;
        int newCards = ServiceLocator.AlbumEventManager.GetNumOfNewCards(album, page.CardEtids);
        AlbumCardUI.ShowPicture(IconContainer, page.DisplayAsset, isGrey: owned == 0).WrapErrors();
        SubcategoryName.Text = Loc.Named(page.Name);
        ProgressBarContainer.Setup(owned, total);
        // The bar gives way to the completed badge: 8 of 9 cards show the bar, 9 of 9 the badge.
        ProgressBarContainer.SceneObject.SetActive(owned != total);
        BadgeNew.SetActive(newCards != 0);
        BadgeNewText.Text = $"{newCards}";
        BadgeCompleted.SetActive(owned == total);
    }

    private void OnClick() => _tab.ShowAlbumSubcategoryCards(_album, _index);
}
