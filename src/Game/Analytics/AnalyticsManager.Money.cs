using System.Collections.Frozen;

namespace Studio.Game;

public sealed partial class AnalyticsManager
{
    private static readonly FrozenSet<int> _trackedResources = FrozenSet.Create(
        KnownETs.Gems,
        KnownETs.ResourceTileUpgrade,
        KnownETs.ResourceEventTicket,
        KnownETs.ResourceCollectionLevel,
        KnownETs.ResourceDecorate,
        KnownETs.ResourceSkipIts,
        KnownETs.ResourceTemplePickaxe);

    /// <summary>Under which name the wallet's content is reported.</summary>
    private static readonly (int Etid, StatsProp Name)[] _wallet =
    [
        (KnownETs.Gems, StatsProp.gems),
        (KnownETs.ScoreCurrency, StatsProp.score_currency),
        (KnownETs.ResourceTileUpgrade, StatsProp.coins),
        (KnownETs.ResourceEventTicket, StatsProp.event_ticket),
        (KnownETs.ResourceCollectionLevel, StatsProp.collection_level),
        (KnownETs.ResourceDecorate, StatsProp.decorate),
        (KnownETs.ResourceSkipIts, StatsProp.skipits),
        (KnownETs.ResourceTemplePickaxe, StatsProp.pickaxe),
    ];

    /// <summary>What buys the dice of each set.</summary>
    private static readonly (string Resource, StatsProp Name)[] _diceCurrencies =
    [
        ("e_resource_tile_garden", StatsProp.tile_curr_garden),
        ("e_resource_tile_legends", StatsProp.tile_curr_legends),
        ("e_resource_tile_sea", StatsProp.tile_curr_sea),
        ("e_resource_tile_sky", StatsProp.tile_curr_sky),
        ("e_resource_tile_sweet", StatsProp.tile_curr_sweets),
    ];

    /// <summary>Tells of each payment: the product, its price in dollars and the quantity.</summary>
    public void LogRevenue(string productId, double amount, int quantity) => Tell(provider => provider.LogRevenue(productId, amount, quantity));

    public void LogSubscriptionBegin(IAPComponent product, string productId) =>
        Tell(provider => provider.LogSubscriptionBegin(productId, product.MsrpPennies, product.SubscriptionDurationDays, product.NativePromotionDuration));

    /// <summary>Tells how much the player has of each resource.</summary>
    public void LogInventory()
    {
        var now = GetCurrentTimeRobust();
        var resources = _wallet.Concat(_diceCurrencies.Select(entry => (Etid: ET.IdOf(entry.Resource), entry.Name)));
        Count(StatsAction.econ_wallet, resources.ToDictionary(entry => entry.Name, entry => (object?)GameState.Player.GetResourceValue(entry.Etid, now, includeExpiring: true)));
    }

    public void LogResourceChanged(EntityTemplate et, int newValue, int delta, GrantContext? grantContext, bool isExpiring) =>
        LogResourceChanged(et.EntityTemplateId, newValue, delta, grantContext, isExpiring);

    /// <summary>Counts what the player earns and spends of the resources that matter, with the reason.</summary>
    public void LogResourceChanged(int etid, int newValue, int delta, GrantContext? grantContext, bool isExpiring)
    {
        if (delta == 0 || (!_trackedResources.Contains(etid) && !_diceCurrencies.Any(entry => entry.Resource == ET.GetName(etid))))
        {
            return;
        }

        // The reports keep the names that these two had before they changed places.
        string name = etid switch
        {
            KnownETs.ResourceTileUpgrade => "e_resource_coins",
            KnownETs.Gems => "e_resource_gems",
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
