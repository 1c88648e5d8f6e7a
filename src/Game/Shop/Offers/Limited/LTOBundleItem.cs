/*
 * Fills one row of an offer with contents, price and discount, and hands the tapped product's id
 * to the callback it was given. Optional labels and objects may be missing from a layout. The
 * discount comes from the item or is calculated from two products.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A product of a limited-time offer that has several.</summary>
public sealed class LTOBundleItem : Component
{
    private const int UnknownPercent = 50;
    private static readonly Logger _log = Logger.For<LTOBundleItem>();

    public BundleContents Goods = null!;
    public TextLabel Price = null!;
    public TextLabel? PriceSubText;
    public TextLabel? NormalPrice;
    public SceneObject? NormalPriceContainer;
    public TextLabel? DiscountText;
    public List<SceneObject>? EnabledGameObjects;
    public List<SceneObject>? DisabledGameObjects;
    public Button PurchaseButton = null!;

    /// <summary>Returns the discount of a product compared to another one, in steps of five percent.</summary>
    public static int GetPercentOff(IAPComponent? product, IAPComponent? normal)
    {
        // A missing product, or a normal price of zero or less, would make the ratio meaningless,
        // so a fixed 50 is returned.
        if (product is null || normal is not { MsrpPennies: > 0 })
        {
            _log.Info($"Can't calculate % off, one or both IAPs are null, returning {UnknownPercent}%");
            return UnknownPercent;
        }

        // Rounds to twentieths, then scales back. For example, 499 against 799 is about 37.5% off:
        // 20 * 0.3755 is 7.51, which rounds to 8 and gives 40.
        return 5 * (int)MathF.Round(20 * (1 - ((float)product.MsrpPennies / normal.MsrpPennies)));
    }

    /// <summary>Fills the row. Returns false if the item has no product.</summary>
    public bool Render(LTOItem item, Func<int, Task> buy, bool isEnabled)
    {
        if (Find(item.IapEntityTemplateId) is not { } product)
        {
            return false;
        }

        var normal = Find(item.NormalIapEntityTemplateId);
        Goods.Show(product.Grants);
        PurchaseButton.SetListener(() => buy(item.IapEntityTemplateId));
        PurchaseButton.IsInteractable = isEnabled;
        ProductPrice.Show(Price, product);
        // The comparison price appears only once the store has finished loading and if there is a
        // normal product.
        NormalPriceContainer.SafeSetActive(normal is not null && ServiceLocator.IapManager.HasCompletedLoading);
        NormalPrice.SafeSetText(normal?.LocalizedPrice);
        PriceSubText.SafeSetText(LocalizationSheet.IaplocalizationSheet, isEnabled ? "one_package_available" : "zero_packages_available");
        // A discount set on the item wins; 0 means that it is calculated.
        int percent = item.DiscountPercentOff != 0 ? item.DiscountPercentOff : GetPercentOff(product, normal);
        DiscountText.SafeSetText(LocalizationSheet.IaplocalizationSheet, "lto_percent_off", "percent", StringUtils.FormatNumber(percent));
        EnabledGameObjects?.SafeSetActive(isEnabled);
        DisabledGameObjects?.SafeSetActive(!isEnabled);
        return true;
    }

    private static IAPComponent? Find(int etid) => etid < 1 ? null : ET.Get(etid)?.Components?.Iap;
}
