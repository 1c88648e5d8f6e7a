namespace Studio.Game;

/// <summary>Turns the shop's content into what the player can see and buy at a moment.</summary>
public sealed partial class ShopManager
{
    public const string ShopTabPowerups = "powerups";
    public const string ShopTabSpecial = "special";
    public const string ShopTabIap = "iap";

    private static readonly Logger _log = Logger.For<ShopManager>();

    public void Init() { }

    /// <summary>Every shelf of a shop with its items, visible or not; null without such a shop.</summary>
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

    /// <summary>A shelf's items now. Of several with one id the one with the highest priority stays, the last of equals.</summary>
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

    /// <summary>What the current player sees of a shop now.</summary>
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

    /// <summary>The items that the player may see, locked ones too.</summary>
    public static List<ShopViewItem> ToView(IEnumerable<ShopItem> items, ShopShelf shelf) =>
        [.. items.Where(item => ServiceLocator.Requirements.CheckVisibility(item)).Select(item => new ShopViewItem { ShopItem = item, ContainingShelf = shelf })];
}
