namespace Studio.Game;

// Checks whether the store is ready.
public sealed partial class ShopDialog
{
    /// <summary>Returns true if the store is ready. Otherwise tells the player that it isn't.</summary>
    public static async Task<bool> CheckIAPNotLoaded(ShopViewItem? item = null)
    {
        if (ServiceLocator.IapManager.HasCompletedLoading)
        {
            return true;
        }

        if (item is null)
        {
            Stats.Count(StatsAction.shop_iap_not_loaded);
        }
        else
        {
            Stats.Count(StatsAction.shop_iap_not_loaded, (StatsProp.item_id, item.ShopItem.ItemId));
        }

        await AlertDialog.Display(Loc.alize("iap_not_available_android_header"), Loc.alize("iap_not_available_android_body"), systemLayer: true);
        return false;
    }
}
