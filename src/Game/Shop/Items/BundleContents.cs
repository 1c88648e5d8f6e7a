using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the contents of a bundle side by side.</summary>
public sealed class BundleContents : Component
{
    public List<ShopBundleSingleItem> Items = [];

    /// <summary>Shows the grants that the player would currently receive.</summary>
    public void Show(IList<Grant> grants) => ShopBundleSingleItem.PopulateShopBundleItemsFromGrants(Items, grants);
}
