namespace Studio.Game;

// Whether the store can sell.
public sealed partial class ShopDialog
{
    /// <summary>True when the store can sell; else the player hears that it can't.</summary>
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
