namespace Studio.Game;

/// <summary>Shows a bundle with all its contents.</summary>
public sealed class ShopItemBundleView : ShopItemViewBase
{
    public TextLabel? BundleName;
    public TextLabel? AdFreeDaysLabel;
    public List<ShopBundleSingleItem> Items = [];

    public override void Render(ShopViewItem item)
    {
        base.Render(item);
        var product = IAPEntityTemplate?.Components.Iap;
        var grants = product?.Grants ?? Item.Contents;
        BundleName.SafeSetText(LocalizationSheet.Shop, product?.LocKeys?.Title is { Length: > 0 } title ? title : Item.ItemId);
        ShopBundleSingleItem.PopulateShopBundleItemsFromGrants(Items, grants);
        if (grants.FirstOrDefault(grant => grant.GrantType == GrantType.ExtendAdFreeGrant) is { } adFree)
        {
            int days = (int)Math.Round(adFree.GrantAmount / (24 * 60.0));
            AdFreeDaysLabel.SafeSetText(StringUtils.FormatDays(days));
        }
    }

    /// <summary>Closes the shop after buying a bundle that is only visible to some players, because it may disappear after its purchase.</summary>
    public override async Task OnPremiumPurchased()
    {
        if (ViewItem.ContainingDialog is { } shop && await shop.BeginIAPPurchase(ViewItem) && Item.Requirements?.Visible.Count > 0)
        {
            shop.Close();
        }
    }

    public override void Refresh() { }
}
