using Studio.Engine;

namespace Studio.Game;

/// <summary>The store's card packs, side by side. Hidden when the album is complete, because the packs would contain nothing new.</summary>
public sealed class AlbumCardPackIapOffersUI : Component
{
    private static readonly int[] _products = [KnownETs.AlbumCardPackIap01, KnownETs.AlbumCardPackIap02, KnownETs.AlbumCardPackIap03];

    public List<AlbumCardPackOfferUI> CardPackOffers = [];

    public void Display()
    {
        var albums = ServiceLocator.AlbumEventManager;
        bool isWorthIt = albums.GetOpenAlbum() is { } album && !albums.IsAlbumCompleted(album);
        CardPackOffers.ShowEach(isWorthIt ? _products : [], (offer, product) => offer.Init(this, product));
    }

    /// <summary>Buys packs and opens them. Returns true if they were paid for.</summary>
    public async Task<bool> BeginIAPPurchase(int productEtid)
    {
        var order = new StoreOrder(productEtid, "album_card_packs") { TellsOfCancelling = true };
        if (await ServiceLocator.Purchases.Buy(order) is not { } result)
        {
            return false;
        }

        await IAPCelebrationDialog.Display(result.Grants ?? [], isSystemDialog: false);
        if (this.Exists())
        {
            // The packs may have completed the album.
            Display();
        }

        return true;
    }
}
