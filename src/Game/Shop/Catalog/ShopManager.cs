namespace Studio.Game;

/// <summary>Determines which shelves and items the player can currently see and buy.</summary>
public sealed partial class ShopManager
{
    public const string ShopTabPowerups = "powerups";
    public const string ShopTabSpecial = "special";
    public const string ShopTabIap = "iap";

    private static readonly Logger _log = Logger.For<ShopManager>();

    public void Init() { }

    /// <summary>Returns all shelves of a shop with their items, including invisible ones. Returns null if the shop doesn't exist.</summary>
    public OrderedDictionary<ShopShelf, ShopCatalog>? FetchAll(Player player, int shopEntityTemplateId, DateTime currentTime)
    {
        if (player.GetEntityTemplateById(shopEntityTemplateId) is not { } template)
        {
            _log.Error($"Failed to get shop et: {shopEntityTemplateId}");
            return null;
        }

        if (template.Components?.Shop is not { } shop)
        {
            _log.Error($"Shop was null for etid {shopEntityTemplateId}");
            return null;
        }

        var shelves = new OrderedDictionary<ShopShelf, ShopCatalog>(ReferenceEqualityComparer.Instance);
        foreach (var (name, shelf) in shop.Shelves)
        {
            shelf.ShelfName = name;
            shelves.Add(shelf, FetchShelfContents(player, shelf, currentTime));
        }

        return shelves;
    }

    /// <summary>
    /// Returns the current items of a shelf. If several have the same id, the one with the highest priority is used, or the last of these.
    /// </summary>
    public ShopCatalog FetchShelfContents(Player player, ShopShelf shelf, DateTime currTime)
    {
        var catalog = new ShopCatalog();
        var items = shelf.DataSources
            .Where(source => ServiceLocator.Requirements.CheckVisibleAndUnlocked(source, player, currTime))
            .SelectMany(source => Extract(source)?.FetchContents(player, shelf) ?? []);
        foreach (var item in items)
        {
            var same = catalog.Contents.FirstOrDefault(other => other.ItemId == item.ItemId);
            if (same is null || same.Priority <= item.Priority)
            {
                if (same is not null)
                {
                    catalog.Contents.Remove(same);
                }

                catalog.Contents.Add(item);
            }
        }

        return catalog;
    }

    public IShopDataSource? Extract(ShopDataSource ds) => (IShopDataSource?)ds.Static ?? ds.Lto;

    /// <summary>Returns the part of a shop that the player can currently see.</summary>
    public ShopView GetView(int shopId)
    {
        var view = new ShopView();
        foreach (var (shelf, catalog) in FetchAll(GameState.Player, shopId, GameTime.Now) ?? [])
        {
            if (ServiceLocator.Requirements.CheckVisibility(shelf))
            {
                view.AllVisibleShelves.Add(shelf, ToView(catalog.Contents, shelf));
            }
        }

        return view;
    }

    public ShopView GetMainView() => GetView(KnownETs.MainShopEtid);

    /// <summary>Returns the visible items, including locked ones.</summary>
    public static List<ShopViewItem> ToView(IEnumerable<ShopItem> items, ShopShelf shelf) =>
        [.. items.Where(item => ServiceLocator.Requirements.CheckVisibility(item)).Select(item => new ShopViewItem { ShopItem = item, ContainingShelf = shelf })];
}
