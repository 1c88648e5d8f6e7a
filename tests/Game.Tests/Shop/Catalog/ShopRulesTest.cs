/*
 * Tests the shop catalog rules: which shelves and duplicate items are shown, and what a purchase
 * charges and grants. The constructor builds one game in which a hidden and a visible shelf both
 * draw from the same catalog entity. That catalog starts empty, and each test adds its items to
 * _catalog once the game exists, so the game must read this very instance. One test then looks at
 * the view of the shop manager, while the other runs a purchase command and compares balances.
 */
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

public sealed class ShopRulesTest : IDisposable
{
    private const int Catalog = 501;
    private const int Product = 502;

    private readonly ShopCatalog _catalog = new();
    private readonly ShopShelf _hidden = new() { Requirements = new() { Visible = { Is(false) } } };
    private readonly ShopShelf _shelf = new();
    private readonly PlayerGame _game;

    public ShopRulesTest()
    {
        foreach (var shelf in new[] { _hidden, _shelf })
        {
            shelf.DataSources.Add(new ShopDataSource { Static = new() { EntityTemplateId = Catalog } });
        }

        _game = new PlayerGame(
            ("e_shop", new EntityTemplate { EntityTemplateId = KnownETs.MainShopEtid, Components = new() { Shop = new() { Shelves = { ["hidden"] = _hidden, ["goods"] = _shelf } } } }),
            ("e_catalog", new EntityTemplate { EntityTemplateId = Catalog, Components = new() { ShopCatalog = _catalog } }),
            ("e_product", new EntityTemplate { EntityTemplateId = Product, Components = new() { Iap = new() } }));
        _game.App.Do(() => ServiceLocator.ShopManager = new ShopManager());
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Items "a" and "b" share the id "x", while "c" has its own. With priorities 0 and 5, "b"
    /// wins; with 5 and 0, "a" wins; at 2 and 2 the later entry "b" wins.
    /// </summary>
    [Theory]
    [InlineData(0, 5, "b c")]
    [InlineData(5, 0, "a c")]
    [InlineData(2, 2, "b c")]
    public void For_duplicate_item_ids_the_shop_shows_the_highest_priority_and_the_last_one_on_a_tie(int first, int second, string expected)
    {
        _catalog.Contents.Add([Item("x", "a", first), Item("x", "b", second), Item("y", "c", 0)]);
        var shown = _game.App.Do(() => ServiceLocator.ShopManager.GetMainView().AllVisibleShelves);
        // Both shelves have the same contents, so a single result proves that the failed Visible
        // requirement removed the other one.
        var (shelf, items) = Assert.Single(shown);
        Assert.Equal("goods", shelf.ShelfName);
        Assert.Equal(expected, string.Join(' ', items.Select(item => item.ShopItem.Presentation.Icon.Path)));

        static ShopItem Item(string id, string name, int priority) => new() { ItemId = id, Priority = priority, Presentation = new() { Icon = new() { Path = name } } };
    }

    /// <summary>
    /// The gems argument is the starting balance of Coins. The item "swaps" states no cost, yet its
    /// three units come to 30: 40 leaves 10, 29 is too little, and a 30 percent discount lowers the
    /// price to 21, leaving 8. The stated cost of 5 at 50 percent off is 2.5 and is charged as 3,
    /// leaving 2.
    /// </summary>
    [Theory]
    [InlineData("swaps", 40, 0, true, 3, 10)]
    [InlineData("swaps", 29, 0, false, 0, 29)]
    [InlineData("swaps", 29, 30, true, 3, 8)]
    [InlineData("stated", 5, 0, true, 1, 0)]
    [InlineData("stated", 5, 50, true, 1, 2)]
    [InlineData("product", 99, 0, false, 0, 99)]
    [InlineData("unknown", 99, 0, false, 0, 99)]
    public async Task A_purchase_either_charges_the_player_and_grants_the_item_or_changes_nothing(string id, int gems, int discount, bool succeeds, int swaps, int left)
    {
        _game.App.Do(() => _game.Player.GrantResourceDiscount(Swaps, discount, _game.Now, 60, null));
        _catalog.Contents.Add(
        [
            new ShopItem { ItemId = "swaps", Contents = { Grant(Swaps, 2), Grant(Swaps, 1) } },
            new ShopItem
            {
                ItemId = "stated",
                Contents = { Grant(Swaps, 1) },
                Requirements = new() { Cost = { Require(RequirementType.ResourceRequirement, RequirementCheckType.GreaterThanOrEqualTo, 5, id: Coins) } },
            },
            new ShopItem { ItemId = "product", IapEntityTemplateId = Product },
        ]);
        // Grants the difference to the present balance, so the player ends up with exactly the
        // requested amount.
        _game.Give(Coins, gems - _game.Have(Coins));

        // The command receives nothing but the id, so contents and price have to come from the
        // catalog.
        var result = await _game.Run(PurchaseShopItemCommand.Create(new ShopItem { ItemId = id }, KnownETs.MainShopEtid));

        Assert.Equal((succeeds, swaps, left), (result.Successful, _game.Have(Swaps), _game.Have(Coins)));
        Assert.Equal(swaps, result.GenericGrantsCommandResult?.Grants.Sum(grant => grant.GrantAmount) ?? 0);
    }
}
