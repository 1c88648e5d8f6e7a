/*
 * Shows one product's price and hands a tap, with the product's id, to the owning
 * AlbumCardPackIapOffersUI, which makes the purchase and redraws its offers.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>An offer of card packs for money.</summary>
public sealed class AlbumCardPackOfferUI : Component
{
    public TextLabel PurchasePrice = null!;
    public Button PurchaseButton = null!;

    public void Init(AlbumCardPackIapOffersUI offers, int productEtid)
    {
        if (ET.Get(productEtid)?.Components?.Iap is { } product)
        {
            ProductPrice.Show(PurchasePrice, product);
        }

        PurchaseButton.SetListener(() => offers.BeginIAPPurchase(productEtid));
    }
}
