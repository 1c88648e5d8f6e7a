namespace Studio.Game;

/// <summary>Provides an item for each active limited-time offer that has a presentation for the shop.</summary>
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
            // If the offer has several products, the shop sells the last one that the player hasn't bought.
            IapEntityTemplateId = lto.LtoItems.Count == 0
                ? lto.IapEntityTemplateId
                : lto.LtoItems.LastOrDefault(item => !bought.Contains(item.IapEntityTemplateId))?.IapEntityTemplateId ?? 0,
        };
    }
}
