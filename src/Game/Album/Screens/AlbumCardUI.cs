using Studio.Engine;

namespace Studio.Game;

/// <summary>A card of the album, on its page or face down in a pack that is being opened.</summary>
public sealed class AlbumCardUI : Component
{
    private const double FlipSeconds = 0.45;

    /// <summary>The whole card, which flies from a pack to its place.</summary>
    public SceneObject CardContainer = null!;
    public SceneObject CardFront = null!;
    public SceneObject CardBack = null!;

    /// <summary>Covers a card that the player doesn't have.</summary>
    public SceneObject CardDisabled = null!;

    /// <summary>Plays the clip "flip".</summary>
    public ClipPlayer CardAnimation = null!;

    /// <summary>"owned" or "not_owned".</summary>
    public StateSwitch OwnedSwitch = null!;

    /// <summary>"1" to "6".</summary>
    public StateSwitch StarsSwitch = null!;
    public RectTransform IconContainer = null!;
    public List<TextLabel> CardName = [];
    public SceneObject NewBadge = null!;

    /// <summary>Shows a card on its page, owned or missing.</summary>
    public void DisplayInAlbum(AlbumEventComponent album, int cardEtid)
    {
        if (ET.Get(cardEtid)?.Components?.AlbumCard is not { } card)
        {
            return;
        }

        var owned = ServiceLocator.AlbumEventManager.GetAlbumEventState(album.EventEtid).OwnedCards.GetValueOrDefault(cardEtid);
        CardBack.SetActive(false);
        OwnedSwitch.SetState(owned is null ? "not_owned" : "owned");
        Fill(card, isNew: owned?.IsNew == true, isGrey: owned is null);
    }

    /// <summary>Shows a card face down.</summary>
    public void DisplayInPackOpen(AlbumCardComponent card, bool isNew)
    {
        CardFront.SetActive(false);
        CardBack.SetActive(true);
        OwnedSwitch.SetState("owned");
        Fill(card, isNew, isGrey: false);
    }

    /// <summary>Turns the card over after the given task has completed.</summary>
    public async Task StartFlipping(Task arrival)
    {
        await arrival;
        if (!IsDestroyed)
        {
            FlipCard().WrapErrors();
        }
    }

    public async Task FlipCard()
    {
        ServiceLocator.Sound.PlayClip("AlbumCardFlip");
        CardAnimation.Play("flip");
        await GameApp.Current.Waits.Seconds(FlipSeconds);
        CardBack.SafeSetActive(false);
    }

    private void Fill(AlbumCardComponent card, bool isNew, bool isGrey)
    {
        CardName.SafeSetText(Loc.Named(card.Name));
        StarsSwitch.SetState(card.StarsAmount.ToString(System.Globalization.CultureInfo.InvariantCulture));
        NewBadge.SetActive(isNew);
        ShowPicture(IconContainer, card.DisplayAsset, isGrey).WrapErrors();
    }

    /// <summary>Shows the picture of a card or page. It is grey if the player doesn't have the card, or any card of the page.</summary>
    internal static async Task ShowPicture(RectTransform place, AssetRef asset, bool isGrey)
    {
        if ((await ServiceLocator.UI.SetImage(place, asset)).Live()?.GetComponent<Picture>() is { } picture)
        {
            picture.IsGrey = isGrey;
        }
    }
}
