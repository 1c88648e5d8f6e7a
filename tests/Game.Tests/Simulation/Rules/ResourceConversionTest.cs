/*
 * Checks how a resource purchase is priced, chosen, executed and refused. Sell puts conversion
 * options on resource 5, capped at 100, and builds a game around it; Price asks such a game for an
 * offer paid in Coins. The expected values rely on a player who starts with 100 Coins and none of
 * resource 5.
 */
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

public class ResourceConversionTest
{
    [Theory]
    [InlineData(3, 10)]
    [InlineData(8, 20)]
    public void A_price_never_falls_below_the_minimum(int amount, int price) =>
        Assert.Equal(price, Price(Linear(2.5f, 10), amount).CurrencyToPayAmount);

    /// <summary>
    /// A tier's limit is inclusive, so 10 units cost 10 × 2 = 20. At 11 the second tier gives 16.5,
    /// expected as 16. 51 lies beyond both tiers, so the strategy's own multiplier of 1 applies.
    /// </summary>
    [Theory]
    [InlineData(10, 20)]
    [InlineData(11, 16)]
    [InlineData(51, 51)]
    public void The_first_tier_that_covers_the_amount_sets_the_price(int amount, int price)
    {
        var strategy = Linear(1, 0);
        strategy.MultiplierTiers.Add(new ResourceConversionMultiplierTier { MaxConvertedAmount = 10, ConversionMultiplier = 2 });
        strategy.MultiplierTiers.Add(new ResourceConversionMultiplierTier { MaxConvertedAmount = 50, ConversionMultiplier = 1.5f });
        Assert.Equal(price, Price(strategy, amount).CurrencyToPayAmount);
    }

    /// <summary>
    /// The prices fit a discount that is rounded half to even before it is subtracted: 7.5 becomes
    /// 8 and leaves 22 of 30, 12.5 becomes 12 and leaves 13 of 25, and 2.5 becomes 2 and leaves 8
    /// of 10.
    /// </summary>
    [Theory]
    [InlineData(30, 22, new[] { 0.1f, 0.25f })]
    [InlineData(25, 13, new[] { 0.5f })]
    [InlineData(10, 8, new[] { 0.25f })]
    public void Only_the_largest_available_discount_is_applied(int basePrice, int price, float[] discounts)
    {
        var strategy = Linear(0, basePrice);
        strategy.Discounts.Add(discounts.Select(d => new ResourceConversionDiscount { DiscountPercentage = d }));
        // Its requirement is not met, so this discount must be ignored although it is the largest.
        strategy.Discounts.Add(new ResourceConversionDiscount { DiscountPercentage = 0.9f, Requirements = { Is(false) } });

        var offer = Price(strategy, 1);

        Assert.Equal(
            (price, basePrice, 100 - price), (offer.CurrencyToPayAmount, offer.CurrencyToPayAmountWithoutDiscount, offer.NetExtra));
    }

    [Fact]
    public void The_cheapest_available_conversion_is_offered_and_executed()
    {
        // At 1 Coin per unit this option would win with a price of 2, but its requirement fails.
        // That leaves 2 × 50 = 100 against 2 × 40 = 80.
        var closed = Linear(1, 0);
        closed.Requirements.Add(Is(false));
        using var game = Sell(closed, Linear(50, 0), Linear(40, 0));

        var offer = game.Player.GetResourceOffer(5, 2, game.Now, Coins)!;
        Assert.Equal((80, true, 20), (offer.CurrencyToPayAmount, offer.Completeable, offer.NetExtra));
        offer.ExecuteOffer(game.Player, game.Now, "test");
        Assert.Equal((20, 2), (game.Have(Coins), game.Have(5)));

        // One unit costs 40 and only 20 Coins are left. An unaffordable purchase still yields an
        // offer, with the shortfall as a negative NetExtra, whereas an impossible one yields null.
        offer = game.Player.GetResourceOffer(5, 1, game.Now, Coins)!;
        Assert.Equal((false, -20), (offer.Completeable, offer.NetExtra));
    }

    [Theory]
    [InlineData(5, -1, Coins, "Can't convert negative values -1")]
    [InlineData(6, 1, Coins, "Couldn't find entity template by id 6")]
    [InlineData(5, 1, 6, "Couldn't find a using entity template by id 6")]
    [InlineData(KnownETs.GlobalTuningEtid, 1, Coins, "Desired etid was not a resource 97268")]
    [InlineData(5, 101, Coins, "Purchasing this resource would cause the player to overflow 5 101")]
    [InlineData(5, 1, KnownETs.GlobalTuningEtid, "Source wasn't a resource 97268")]
    [InlineData(5, 1, Xp, "5 could not be purchased with 97077")]
    public void An_impossible_resource_purchase_is_refused_and_logged(int desired, int amount, int pay, string message)
    {
        using var game = Sell(Linear(1, 0));
        Assert.Null(game.Player.GetResourceOffer(desired, amount, game.Now, pay));
        Assert.EndsWith(message, game.Log.Last());
    }

    private static PlayerGame Sell(params ResourceConversionStrategy[] options)
    {
        var goods = Resource(5, max: 100);
        goods.Components.Resource.ConversionOptions.Add(options);
        return new PlayerGame(("e_goods", goods));
    }

    private static ResourceConversionOffer Price(ResourceConversionStrategy option, int amount)
    {
        using var game = Sell(option);
        return game.Player.GetResourceOffer(5, amount, game.Now, Coins)!;
    }
}
