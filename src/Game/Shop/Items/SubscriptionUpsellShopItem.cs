/*
 * Shows fixed texts that advertise the subscription, and a click starts the sign-up flow in place
 * of a normal purchase.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The shop item that opens the Premium subscription.</summary>
public sealed class SubscriptionUpsellShopItem : ShopItemViewBase
{
    public TextLabel SmallText = null!;
    public TextLabel? BigText;
    public TextLabel SubscribeButtonText = null!;

    public override void Render(ShopViewItem item)
    {
        ViewItem = item;
        SmallText.SafeSetText(LocalizationSheet.Shop, "subscribe_header_text");
        BigText.SafeSetText(LocalizationSheet.Shop, "subscribe_big_text");
        BigText?.TriggerAnimIfRelevant();
        SubscribeButtonText.SafeSetText(LocalizationSheet.Shop, "subscribe_button_text");
    }

    public override async Task OnPurchaseClicked()
    {
        // The flow starts only if the check returns true, and the shop closes only if the flow
        // returns true as well.
        if (await ShopDialog.CheckIAPNotLoaded(ViewItem) && await SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null))
        {
            ViewItem.ContainingDialog.Live()?.Close();
        }
    }

    /// <summary>
    /// The texts don't depend on the player's resources, and the base version would call Render and
    /// trigger the animation again.
    /// </summary>
    public override void Refresh() { }
}
