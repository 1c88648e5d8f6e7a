/*
 * Runs through the items of each shop catalog and reports only the first mistake of each item. An
 * item is compared just with those before it, so a duplicate id is reported on the later item and
 * not on both.
 */
namespace Studio.Game;

/// <summary>Checks that each shop item has a unique id, a layout and a price.</summary>
public sealed class ShopItems : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from template in content.Templates
        let items = template.Components.ShopCatalog?.Contents
        where items is not null
        from found in items.Select((item, index) => (Item: item, Index: index))
        let mistake = FindMistake(found.Item, items.Take(found.Index))
        where mistake is not null
        select Problem(content, template, mistake, "components", "shop_catalog", "contents", found.Index);

    /// <summary>
    /// An item with contents counts as priced if it has a cost or if at least one of its grants is
    /// a ResourceGrant.
    /// </summary>
    private static string? FindMistake(ShopItem item, IEnumerable<ShopItem> before) =>
        item.ItemId.Length == 0 ? "The item needs an item_id"
        : before.Any(other => other.ItemId == item.ItemId) ? $"Another item already has the id {item.ItemId}, and players would see only one of them"
        : FindLostLayout(item) is { } path ? $"The assets have no layout {path}"
        : item.Contents.Count > 0 && item.Requirements is not { Cost.Count: > 0 } && item.Contents.All(grant => grant.GrantType != GrantType.ResourceGrant)
            ? $"The item {item.ItemId} has no price: it needs a cost or a resource"
        : null;

    /// <summary>
    /// Empty paths are skipped, and an item without a layout yields one, so it isn't reported here.
    /// </summary>
    private static string? FindLostLayout(ShopItem item) =>
        (item.ItemLayout?.Overrides.Select(special => special.Path) ?? []).Append(item.ItemLayout?.Path ?? "")
            .FirstOrDefault(path => path.Length > 0 && !HasLayout(path));
}
