/*
 * Fills the rows of the layout with the products of an offer, in place of the single price that
 * the base dialog shows.
 */
namespace Studio.Game;

/// <summary>Sells a limited-time offer with several products. Each can be bought once per run of the offer.</summary>
public sealed class MultiOfferLTODialog : LTOPromptDialog
{
    private static readonly Logger _log = Logger.For<MultiOfferLTODialog>();

    public List<LTOBundleItem> BundleItems = [];

    protected override void SetPurchaseDetails(LTOState state)
    {
        // Hides all rows first, so that those without an item stay hidden.
        BundleItems.SafeSetActive(false);
        if (Offer.LtoItems.Count == 0)
        {
            _log.Error("tried to open multiOfferLto with no offers, marking complete");
            MarkLTOCompleteCommand.Create(Parameters.EntityTemplateId, didPurchase: true).Enqueue().WrapErrors();
            Close();
            return;
        }

        var rows = new Queue<LTOBundleItem>(BundleItems);
        foreach (var item in Offer.LtoItems)
        {
            // The row is only removed once Render succeeds, so after a failure the next item gets
            // the same row. Items left when the rows run out aren't shown.
            if (rows.TryPeek(out var row) && row.Render(item, BuyFromOffer, !state.PurchasedEtids.Contains(item.IapEntityTemplateId)))
            {
                rows.Dequeue().SceneObject.SetActive(true);
            }
        }
    }
}
