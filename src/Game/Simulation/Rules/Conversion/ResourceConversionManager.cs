namespace Studio.Game;

/// <summary>Calculates the prices of resources that can be bought with another resource.</summary>
public sealed partial class ResourceConversionManager
{
    private static readonly Logger _log = Logger.For<ResourceConversionManager>();

    /// <summary>Returns the lowest price at which the content sells a resource for another one, or null if it doesn't.</summary>
    public ResourceConversionOffer? GetResourcePrice(
        Player player, int currencyDesiredEtid, int currencyDesiredAmount, int currencyToPayEtid, DateTime currentTime)
    {
        if (FindDesiredResource(player, currencyDesiredEtid, currencyDesiredAmount, currencyToPayEtid, currentTime) is not { } desired)
        {
            return null;
        }

        var candidates = desired.ConversionOptions
            .Where(o => o.EntityTemplateId == currencyToPayEtid
                && ServiceLocator.Requirements.CheckRequirements(o.Requirements, player, currentTime))
            .Select(o => new ResourceConversionCandidate { Strategy = o, DerivedPrice = GeneratePrice(o, currencyDesiredAmount) })
            .ToList();
        if (candidates.Count == 0)
        {
            _log.Error($"{currencyDesiredEtid} could not be purchased with {currencyToPayEtid}");
            return null;
        }

        candidates.ForEach(c => ApplyDiscounts(player, currentTime, c));
        var best = candidates.Order(Comparer<ResourceConversionCandidate>.Create(compareOptionsByPrice)).First();
        return new ResourceConversionOffer
        {
            CurrencyDesiredEtid = currencyDesiredEtid,
            CurrencyDesiredAmount = currencyDesiredAmount,
            CurrencyToPayEtid = currencyToPayEtid,
            CurrencyToPayAmount = best.DerivedPrice,
            Discount = best.Discount,
            CurrencyToPayAmountWithoutDiscount = best.DerivedPriceWithoutDiscount,
            NetExtra = player.GetResourceValue(currencyToPayEtid, currentTime, includeExpiring: true) - best.DerivedPrice,
        };
    }

    /// <summary>Returns the price of an option without discounts.</summary>
    public int GeneratePrice(ResourceConversionStrategy strategy, int currencyDesiredAmount) =>
        strategy.ConversionType == ResourceConversionStrategyType.LinearResourceConversionStrategy
            ? DoLinearConversion(strategy, currencyDesiredAmount)
            : throw new NotSupportedException($"Unsupported conversion type {strategy.ConversionType}");

    /// <summary>
    /// Multiplies the amount, but returns at least the minimum price. The first tier that covers the amount can override both the multiplier and the
    /// minimum.
    /// </summary>
    public int DoLinearConversion(ResourceConversionStrategy strategy, int currencyDesiredAmount)
    {
        var tier = strategy.MultiplierTiers.FirstOrDefault(t => t.MaxConvertedAmount >= currencyDesiredAmount);
        float multiplier = tier?.ConversionMultiplier ?? strategy.ConversionMultiplier;
        return Math.Max((int)MathF.Floor(multiplier * currencyDesiredAmount), tier?.ConversionFloor ?? strategy.ConversionFloor);
    }

    /// <summary>Applies the largest discount whose requirements are met to the price of a candidate.</summary>
    public void ApplyDiscounts(Player player, DateTime currentTime, ResourceConversionCandidate candidate)
    {
        candidate.Discount = candidate.Strategy.Discounts
            .Where(d => ServiceLocator.Requirements.CheckRequirements(d.Requirements, player, currentTime))
            .MaxBy(d => d.DiscountPercentage);
        if (candidate.Discount is not null)
        {
            candidate.DerivedPriceWithoutDiscount = candidate.DerivedPrice;
            candidate.DerivedPrice -= (int)MathF.Round(candidate.Discount.DiscountPercentage * candidate.DerivedPrice);
        }
    }

    public int compareOptionsByPrice(ResourceConversionCandidate a, ResourceConversionCandidate b) =>
        a.DerivedPrice.CompareTo(b.DerivedPrice);

    /// <summary>Returns the resource to buy if the purchase is valid. Otherwise logs the reason and returns null.</summary>
    private static ResourceComponent? FindDesiredResource(Player player, int desiredEtid, int amount, int payEtid, DateTime currentTime)
    {
        if (amount < 0)
        {
            _log.Error($"Can't convert negative values {amount}");
            return null;
        }

        if (player.GetEntityTemplateById(desiredEtid) is not { } desired)
        {
            _log.Error($"Couldn't find entity template by id {desiredEtid}");
            return null;
        }

        if (player.GetEntityTemplateById(payEtid) is not { } pay)
        {
            _log.Error($"Couldn't find a using entity template by id {payEtid}");
            return null;
        }

        if (desired.Components?.Resource is not { } resource)
        {
            _log.Error($"Desired etid was not a resource {desiredEtid}");
            return null;
        }

        if ((long)player.GetResourceValue(desired, currentTime, includeExpiring: true) + amount > player.GetResourceMaxValue(desired))
        {
            _log.Error($"Purchasing this resource would cause the player to overflow {desiredEtid} {amount}");
            return null;
        }

        if (pay.Components?.Resource is null)
        {
            _log.Error($"Source wasn't a resource {payEtid}");
            return null;
        }

        return resource;
    }

    /// <summary>A payment option available to the player, with its price.</summary>
    public sealed class ResourceConversionCandidate
    {
        public required ResourceConversionStrategy Strategy { get; init; }

        public int DerivedPrice { get; set; }

        public ResourceConversionDiscount? Discount { get; set; }

        /// <summary>0 if there is no discount.</summary>
        public int DerivedPriceWithoutDiscount { get; set; }
    }
}
