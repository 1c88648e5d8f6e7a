using Studio.Engine;

namespace Studio.Game;

/// <summary>The things of a bundle, side by side.</summary>
public sealed class BundleContents : Component
{
    public List<ShopBundleSingleItem> Items = [];

    /// <summary>Shows what the player would get now.</summary>
    public void Show(IList<Grant> grants) => ShopBundleSingleItem.PopulateShopBundleItemsFromGrants(Items, grants);
}
