/*
 * Sells two products in one dialog, each with its own price label and click handler.
 * NoAdsBundlePromptDialog.Display opens it for one experiment variant. Price and purchase use the
 * same id property, so the player pays for the product whose price is shown.
 */
namespace Studio.Game;

/// <summary>Sells limited or unlimited ad-free time.</summary>
public sealed class NoAdsBundlePromptDialogVariant : SellingDialog<NoAdsBundlePromptDialogVariantParams>
{
    public TextLabel IAPPurchaseLabelNoAds = null!;
    public TextLabel IAPPurchaseLabelRemoveAds = null!;

    public static int NoAdsIap => KnownETs.IapRemoveAds02;

    public static int RemoveAdsIap => KnownETs.IapRemoveAds03;

    /// <summary>Completes when the dialog closes. Returns true if the player bought something.</summary>
    public static Task<bool> Display() => new NoAdsBundlePromptDialogVariantParams().Open();

    protected override void Show()
    {
        base.Show();
        // Both products must exist in the content, or this throws.
        ProductPrice.Show(IAPPurchaseLabelNoAds, ET.Get(NoAdsIap)!.Components.Iap);
        ProductPrice.Show(IAPPurchaseLabelRemoveAds, ET.Get(RemoveAdsIap)!.Components.Iap);
    }

    private Task OnPurchaseAdFreeClick() => Buy(new(NoAdsIap, "lto_dialog"));

    private Task OnPurchaseRemoveAdsClick() => Buy(new(RemoveAdsIap, "lto_dialog"));
}
