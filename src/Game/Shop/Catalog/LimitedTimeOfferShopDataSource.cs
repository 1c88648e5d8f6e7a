namespace Studio.Game;

/// <summary>An item for each running offer that has a look for the shop.</summary>
public sealed partial class LimitedTimeOfferShopDataSource : IShopDataSource
{
    public List<ShopItem> FetchContents(Player player, ShopShelf shelf)
    {
        var running = ServiceLocator.LTO.GetActiveLtos(sorted: true);
        return [.. running.Take(MaxLtos < 1 ? running.Count : MaxLtos).Where(HasLook).Select(offer => MakeItem(player, offer))];
    }

    private static bool HasLook(EntityTemplate offer) => offer.Components.Lto.Presentation is { ShopItemPath.Length: > 0, ShopItemHeight: > 0 };

    private static ShopItem MakeItem(Player player, EntityTemplate offer)
    {
        var lto = offer.Components.Lto;
        var bought = player.LtoState.TryGetValue(offer.EntityTemplateId, out var state) ? state.PurchasedEtids : [];
        return new ShopItem
        {
            ItemId = ET.GetName(offer.EntityTemplateId),
            LtoEntityTemplateId = offer.EntityTemplateId,
            ItemHeight = lto.Presentation.ShopItemHeight,
            ItemLayout = new ShopItemLayout { Path = lto.Presentation.ShopItemPath },
            // Of several products the last one that is left stands in the shop.
            IapEntityTemplateId = lto.LtoItems.Count == 0
                ? lto.IapEntityTemplateId
                : lto.LtoItems.LastOrDefault(item => !bought.Contains(item.IapEntityTemplateId))?.IapEntityTemplateId ?? 0,
        };
    }
}
