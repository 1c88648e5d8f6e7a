using System.Collections.Frozen;

namespace Studio.Game;

public sealed partial class AnalyticsManager
{
    private static readonly FrozenSet<int> _trackedResources = FrozenSet.Create(
        KnownETs.PremiumCurrency,
        KnownETs.ResourceTileUpgrade,
        KnownETs.ResourceEventTicket,
        KnownETs.ResourceCollectionLevel,
        KnownETs.ResourceDecorate,
        KnownETs.ResourceSkipIts,
        KnownETs.ResourceTemplePickaxe,
        KnownETs.ResourceTileSetRainbow,
        KnownETs.ResourceTileSetFruits,
        KnownETs.ResourceTileSetSchool,
        KnownETs.ResourceTileSetSandwich,
        KnownETs.ResourceTileSetSweets);

    /// <summary>Hears of each purchase: the product, its price in dollars and the quantity.</summary>
    public event Action<string, double, int>? RevenueLogged;

    public void LogRevenue(string productId, double amount, int quantity) => RevenueLogged?.Invoke(productId, amount, quantity);

    /// <summary>Hears of each subscription that begins: the product and its price in cents.</summary>
    public event Action<string, int>? SubscriptionBegan;

    public void LogSubscriptionBegin(string productId, int msrpPennies) => SubscriptionBegan?.Invoke(productId, msrpPennies);

    public void LogResourceChanged(EntityTemplate et, int newValue, int delta, GrantContext? grantContext, bool isExpiring) =>
        LogResourceChanged(et.EntityTemplateId, newValue, delta, grantContext, isExpiring);

    /// <summary>Counts what the player earns and spends of the resources that matter, with the reason.</summary>
    public void LogResourceChanged(int etid, int newValue, int delta, GrantContext? grantContext, bool isExpiring)
    {
        if (delta == 0 || !_trackedResources.Contains(etid))
        {
            return;
        }

        // The reports keep the names that these two had before they changed places.
        string name = etid switch
        {
            KnownETs.ResourceTileUpgrade => "e_resource_coins",
            KnownETs.PremiumCurrency => "e_resource_gems",
            _ => ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateName(etid),
        };
        grantContext ??= new GrantContext(GrantContextType.Unknown);
        var properties = new Dictionary<StatsProp, object?>(grantContext.GetAdditionalStatsProperties());
        properties[StatsProp.entity_template_name] = isExpiring ? "expiring_" + name : name;
        properties[StatsProp.source] = grantContext.GetStatString();
        properties[StatsProp.quantity] = Math.Abs(delta);
        properties[StatsProp.new_value] = newValue;
        Count(delta > 0 ? StatsAction.econ_resource_earned : StatsAction.econ_resource_spent, properties);
    }
}
