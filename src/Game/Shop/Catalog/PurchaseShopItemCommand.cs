/*
 * Exchanges the price of a shop item for its contents. Create stores only the ids of the item and
 * the shop, and Run looks up the item, its price and its contents when it executes. Each check
 * that can refuse the purchase comes before ProcessGrants, so a refused one grants nothing.
 */
namespace Studio.Game;

/// <summary>Buys a shop item for a resource such as gems. The result contains the actual grants.</summary>
public sealed partial class PurchaseShopItemCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<PurchaseShopItemCommand>();

    public static PlayerCommand Create(ShopItem item, int shopId) => new() { PurchaseShopItem = new() { ShopItemId = item.ItemId, ShopId = shopId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Player purchasing shop item {ShopItemId}");
        // Each catalog yields its first item with this id, or null, and the last hit wins: if the
        // first and third of three catalogs have it, the third one's is sold. An unknown shop
        // gives null too.
        var item = ServiceLocator.ShopManager.FetchAll(player, ShopId, now)?.Values
            .Select(catalog => catalog.Contents.FirstOrDefault(item => item.ItemId == ShopItemId)).LastOrDefault(item => item is not null);
        if (item is null)
        {
            return PlayerCommandResult.Error($"Couldn't find an item by id {ShopItemId}");
        }

        if (item.IapEntityTemplateId != 0)
        {
            return PlayerCommandResult.Error("Incorrect command to redeem an IAP item");
        }

        // Refuses an empty price as well as a null one, so an item without a price isn't given
        // away.
        if (item.GetCost(player) is not { Count: > 0 } price)
        {
            return PlayerCommandResult.Error($"Couldn't charge costs correctly for item {ShopItemId}");
        }

        if (!ServiceLocator.Requirements.AssessCosts(price, new() { [StatsProp.additional_source] = "PurchaseShopItem" }))
        {
            return PlayerCommandResult.Error($"Couldn't afford shop item for item id {ShopItemId}");
        }

        return PlayerCommandResult.OK(ServiceLocator.Grants.ProcessGrants(item.Contents, player, now, new GrantContext(GrantContextType.Shop)));
    }
}
