/*
 * Turns a product's US cent price and a locale into a localized store price. Get resolves the
 * locale to a culture with a region, takes the currency from that region, and uses the product's
 * position among the US price points to pick the amount from the currency's row. The tables are
 * linked only by position, and US English is the fallback whenever a culture or currency can't be
 * used.
 */
using System.Globalization;

namespace Studio.Game;

/// <summary>The store's price points. Each list price has a fixed price in every currency, which isn't calculated from an exchange rate.</summary>
public static class StorePrices
{
    /// <summary>
    /// Must stay ascending, because the search in Get takes the first match.
    /// </summary>
    private static readonly int[] _pennies = [99, 199, 299, 399, 499, 799, 999, 1999, 2999, 3999, 4999, 9999];

    /// <summary>
    /// Each row needs one amount per entry of _pennies, in the same order.
    /// </summary>
    private static readonly Dictionary<string, decimal[]> _amounts = new()
    {
        ["USD"] = [0.99m, 1.99m, 2.99m, 3.99m, 4.99m, 7.99m, 9.99m, 19.99m, 29.99m, 39.99m, 49.99m, 99.99m],
        ["EUR"] = [0.99m, 1.99m, 2.99m, 3.99m, 4.99m, 7.99m, 9.99m, 19.99m, 29.99m, 39.99m, 49.99m, 99.99m],
        ["GBP"] = [0.99m, 1.99m, 2.99m, 3.99m, 4.99m, 7.99m, 9.99m, 19.99m, 29.99m, 39.99m, 49.99m, 99.99m],
        ["CAD"] = [1.39m, 2.79m, 3.99m, 5.49m, 6.99m, 10.99m, 13.99m, 27.99m, 39.99m, 54.99m, 69.99m, 139.99m],
        ["AUD"] = [1.49m, 2.99m, 4.49m, 5.99m, 7.99m, 12.99m, 14.99m, 29.99m, 44.99m, 59.99m, 79.99m, 149.99m],
        ["CHF"] = [1m, 2m, 3m, 4m, 5m, 8m, 10m, 20m, 30m, 40m, 50m, 100m],
        ["SEK"] = [12m, 25m, 35m, 47m, 59m, 95m, 119m, 239m, 349m, 479m, 599m, 1199m],
        ["PLN"] = [4.99m, 9.99m, 14.99m, 19.99m, 24.99m, 39.99m, 49.99m, 99.99m, 149.99m, 199.99m, 249.99m, 499.99m],
        ["HUF"] = [399m, 799m, 1290m, 1590m, 1990m, 3290m, 3990m, 7990m, 11990m, 15990m, 19990m, 39990m],
        ["JPY"] = [160m, 320m, 480m, 640m, 800m, 1200m, 1500m, 3000m, 4500m, 6000m, 8000m, 16000m],
        ["KRW"] = [1500m, 3000m, 4400m, 6000m, 7500m, 12000m, 15000m, 30000m, 44000m, 60000m, 75000m, 149000m],
        ["INR"] = [89m, 179m, 299m, 399m, 499m, 799m, 999m, 1999m, 2999m, 3999m, 4999m, 9900m],
        ["BRL"] = [5.90m, 9.90m, 14.90m, 19.90m, 24.90m, 39.90m, 49.90m, 99.90m, 149.90m, 199.90m, 249.90m, 499.90m],
        ["MXN"] = [19m, 39m, 59m, 79m, 99m, 149m, 199m, 399m, 599m, 799m, 999m, 1999m],
    };

    /// <summary>Also formats prices with a dollar sign if the system has no culture data.</summary>
    private static readonly CultureInfo _american = GetAmerican();

    /// <summary>
    /// Returns a product's price for a locale such as "hu-HU". Falls back to US dollars if the store has no price points for its currency.
    /// </summary>
    public static StorePrice Get(StoreProduct product, string locale)
    {
        var culture = Find(locale);
        // The American culture may be a renamed-symbol invariant one with an empty name, for which
        // RegionInfo would throw.
        string currency = culture.Equals(_american) ? "USD" : new RegionInfo(culture.Name).ISOCurrencySymbol;
        if (!_amounts.TryGetValue(currency, out decimal[]? amounts))
        {
            (currency, amounts, culture) = ("USD", _amounts["USD"], _american);
        }

        // Rounds up to the next price point: 500 gives index 5 (799), so 12.99 in AUD. Above 9999
        // nothing matches, and the last amount is used.
        int point = Array.FindIndex(_pennies, pennies => pennies >= product.Pennies);
        decimal amount = amounts[point < 0 ? ^1 : point];
        // Whole amounts such as 5 CHF are shown without decimals.
        return new(product.Id, amount.ToString(amount == decimal.Truncate(amount) ? "C0" : "C2", culture), currency, amount);
    }

    private static CultureInfo Find(string locale)
    {
        var culture = LocaleUtils.FindCulture(locale);
        try
        {
            // A neutral culture such as "hu" has no region and so no currency, so it is expanded
            // to a specific one like "hu-HU".
            culture = culture.IsNeutralCulture && culture.Name.Length > 0 ? CultureInfo.CreateSpecificCulture(culture.Name) : culture;
        }
        catch (CultureNotFoundException)
        {
            return _american;
        }

        return culture.Name.Length > 0 && !culture.IsNeutralCulture ? culture : _american;
    }

    private static CultureInfo GetAmerican()
    {
        var culture = LocaleUtils.FindCulture("en-US");
        if (culture.Name.Length == 0)
        {
            // The invariant culture is read-only, so only a copy can get the dollar sign.
            culture = (CultureInfo)culture.Clone();
            culture.NumberFormat.CurrencySymbol = "$";
        }

        return culture;
    }
}
