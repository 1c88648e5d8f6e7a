namespace Studio.Game;

/// <summary>Sells event tickets for gems.</summary>
public sealed class TicketPurchaseDialog : BaseDialog<TicketPurchaseDialogParameters>
{
    private const string Source = "ticket_purchase";

    public List<ShopItemViewBase> TicketBundles = [];

    private List<ShopItem>? _items;

    /// <summary>True if there are tickets for sale.</summary>
    public static bool HasItems => FindItems().Count > 0;

    /// <summary>Completes when the player closes the dialog. The result is always true.</summary>
    public static Task<bool> Display() => new TicketPurchaseDialogParameters().Open();

    /// <summary>Buys tickets and closes the dialog. Returns false if nothing was bought.</summary>
    public async Task<bool> BeginPurchase(ShopViewItem item)
    {
        var given = await ServiceLocator.Purchases.Alone(() => ShopDialog.BuyForGems(item, _ => Task.CompletedTask));
        if (given is null)
        {
            return false;
        }

        ShopDialog.CelebrateGrants(given);
        Close();
        return true;
    }

    /// <summary>Opens the shop to buy gems, and then returns to this dialog.</summary>
    public async Task OnTicketDialogCantAfford()
    {
        await WhileOpen(ShopDialog.Display(ShoppingContext.Coins, Source));
        Render();
    }

    protected override void Show() => Render();

    private static List<ShopItem> FindItems()
    {
        var ids = GameState.Player.GetEntityTemplateById(KnownETs.ResourceEventTicket)?.Components?.Resource?.CustomShopItems;
        var shelves = ServiceLocator.ShopManager.FetchAll(GameState.Player, KnownETs.MainShopEtid, GameTime.Now);
        return [.. shelves?.Values.SelectMany(catalog => catalog.Contents).Where(item => ids?.Contains(item.ItemId) == true) ?? []];
    }

    private void Render()
    {
        _items ??= FindItems();
        TicketBundles.ShowEach(_items, (view, item) =>
        {
            view.TicketPurchaseDialog = this;
            view.Render(new ShopViewItem { ShopItem = item });
        });
    }
}
