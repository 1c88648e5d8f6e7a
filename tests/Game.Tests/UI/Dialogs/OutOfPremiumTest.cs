/*
 * Checks which gem package is offered to a player who lacks a certain number of gems, using a
 * small catalog of packages with made-up prices.
 */
namespace Studio.Game.Tests;

public sealed class OutOfPremiumTest : IDisposable
{
    /// <summary>
    /// The catalog also lists package 99, which has no template, so the search must cope with an
    /// unknown item.
    /// </summary>
    private readonly PlayerGame _game = new(
        ("e_catalog", new EntityTemplate
        {
            EntityTemplateId = KnownETs.PremiumCurrencyCatalog,
            Components = new ComponentSet { ShopCatalog = new() { Contents = { Item(1), Item(2), Item(3), Item(4), Item(99) } } },
        }),
        Package(1, gems: 50, price: 99),
        Package(2, gems: 500, price: 499),
        Package(3, gems: 600, price: 499),
        Package(4, gems: 9000, price: 4999));

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// For 51 gems, packages 2 and 3 both suffice at the same price, and the earlier one is chosen;
    /// 501 needs the 600 of package 3. A negative amount, or more than the 9000 of the largest
    /// package, gives -1.
    /// </summary>
    [Theory]
    [InlineData(-1, -1)]
    [InlineData(0, 1)]
    [InlineData(50, 1)]
    [InlineData(51, 2)]
    [InlineData(501, 3)]
    [InlineData(9001, -1)]
    public void A_player_short_of_gems_is_offered_the_cheapest_sufficient_package(int missing, int package) =>
        Assert.Equal(package, AlertDialog.GetSufficientPremiumPackage(missing));

    private static ShopItem Item(int package) => new() { IapEntityTemplateId = package };

    private static (string, EntityTemplate) Package(int id, int gems, int price) => ($"e_package_{id}", new EntityTemplate
    {
        EntityTemplateId = id,
        Components = new ComponentSet { Iap = new IAPComponent { MsrpPennies = price, Grants = { PlayerGame.Grant(KnownETs.Gems, gems) } } },
    });
}
