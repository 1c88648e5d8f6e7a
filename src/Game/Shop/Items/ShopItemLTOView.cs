/*
 * Draws a time-limited offer from two templates: the LTO template gives the title, discount and
 * presentation, while the product template loaded by the base Render gives the contents. The end
 * time comes from the player's own LtoState and drives a countdown. Buying closes the shop.
 */
namespace Studio.Game;

/// <summary>Shows a limited-time offer in the shop, with the remaining time.</summary>
public sealed class ShopItemLTOView : ShopItemViewBase
{
    private static readonly Logger _log = Logger.For<ShopItemLTOView>();

    public TextLabel? NameLabel;
    public TextLabel? DiscountLabel;
    public TextLabel? TimeRemainingLabel;
    public List<ShopBundleSingleItem> Items = [];
    public LTOPresentationComponents? Presentation;

    public override void Render(ShopViewItem item)
    {
        base.Render(item);
        // An id of 0 means that no offer is linked. The base part is drawn by then, but the
        // offer's texts, contents and countdown are skipped.
        if (Item.LtoEntityTemplateId == 0)
        {
            _log.Error("No LtoEntityTemplateId set on the ShopItem for a ShopItemLTOView");
            return;
        }

        var offer = ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateById(Item.LtoEntityTemplateId)?.Components?.Lto;
        NameLabel.SafeSetText(LocalizationSheet.IaplocalizationSheet, offer?.TitleKey ?? "");
        DiscountLabel.SafeSetText(LocalizationSheet.IaplocalizationSheet, offer?.DiscountKey ?? "");
        // Hides the label's parent only if the offer says false. A missing offer gives null, which
        // differs from false, so the parent stays active.
        DiscountLabel?.SceneObject.Parent.SafeSetActive(offer?.IsWorthTrue != false);
        Presentation?.SetPresentation(offer?.Presentation);
        ShopBundleSingleItem.PopulateShopBundleItemsFromGrants(Items, IAPEntityTemplate?.Components?.Iap?.Grants ?? []);
        if (GameState.Player.LtoState.TryGetValue(Item.LtoEntityTemplateId, out var state) && state.ExpiresOn is { } end)
        {
            Countdown.Begin(TimeRemainingLabel, end.ToDateTime(), () => TimeRemainingLabel.SafeSetText(LocalizationSheet.IaplocalizationSheet, "lto_expired"));
        }
    }

    public override async Task OnPremiumPurchased()
    {
        // The shop closes only if BeginIAPPurchase returns true; otherwise it stays open.
        if (ViewItem.ContainingDialog is { } shop && await shop.BeginIAPPurchase(ViewItem))
        {
            shop.Close();
        }
    }
}
