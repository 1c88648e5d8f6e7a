/*
 * Reports payments, subscriptions, resource balances and changes to tracked resources. Payments
 * and subscriptions go straight to the providers through Tell, while resources are reported as
 * actions through Count. The _wallet table decides which balances are reported and under which
 * name, and _trackedResources decides which changes are. DiceCurrencies extends both with the
 * currencies of the dice sets that aren't premium, so a new set needs no entry in either.
 */
using System.Collections.Frozen;

namespace Studio.Game;

public sealed partial class AnalyticsManager
{
    /// <summary>
    /// LogResourceChanged drops changes to resources that are neither here nor in DiceCurrencies.
    /// </summary>
    private static readonly FrozenSet<int> _trackedResources = FrozenSet.Create(
        KnownETs.Gems,
        KnownETs.ResourceTileUpgrade,
        KnownETs.ResourceEventTicket,
        KnownETs.ResourceCollectionLevel,
        KnownETs.ResourceDecorate,
        KnownETs.ResourceSkipIts,
        KnownETs.ResourceTemplePickaxe);

    /// <summary>The names under which the player's resources are reported.</summary>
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

    /// <summary>
    /// Evaluated again on each use, so it follows the current sets. Sets can share a currency, and
    /// without Distinct LogInventory would add its balance more than once.
    /// </summary>
    private static IEnumerable<int> DiceCurrencies => ServiceLocator.CollectionLevelManager.TileSetEts
        .Select(et => et.Components.TileSet).Where(set => !set.IsPremiumSet).Select(set => set.TileSetCurrencyEtid).Distinct();

    /// <summary>Reports a payment: the product, its price in dollars and the quantity.</summary>
    public void LogRevenue(string productId, double amount, int quantity) => Tell(provider => provider.LogRevenue(productId, amount, quantity));

    /// <summary>
    /// The price is passed in pennies, whereas LogRevenue takes dollars.
    /// </summary>
    public void LogSubscriptionBegin(IAPComponent product, string productId) =>
        Tell(provider => provider.LogSubscriptionBegin(productId, product.MsrpPennies, product.SubscriptionDurationDays, product.NativePromotionDuration));

    /// <summary>Reports how much the player has of each resource.</summary>
    public void LogInventory()
    {
        var now = GetCurrentTimeRobust();
        // Several currencies can map to the same name, such as tile_curr_others. Grouping adds
        // them up, so balances of 30 and 12 are reported as 42, and it prevents ToDictionary from
        // failing on a repeated key.
        var resources = _wallet.Concat(DiceCurrencies.Select(etid => (Etid: etid, Name: NameDiceCurrency(etid)))).GroupBy(entry => entry.Name, entry => entry.Etid);
        Count(StatsAction.econ_wallet, resources.ToDictionary(group => group.Key, group => (object?)group.Sum(etid => GameState.Player.GetResourceValue(etid, now, includeExpiring: true))));
    }

    /// <summary>Returns the name of the currency for a dice set. New sets without a name of their own share one.</summary>
    private static StatsProp NameDiceCurrency(int etid) => ET.GetName(etid).Replace("e_resource_tile_", "tile_curr_", StringComparison.Ordinal) switch
    {
        "tile_curr_sweet" => StatsProp.tile_curr_sweets,
        var name => Enum.TryParse(name, out StatsProp known) ? known : StatsProp.tile_curr_others,
    };

    public void LogResourceChanged(EntityTemplate et, int newValue, int delta, GrantContext? grantContext, bool isExpiring) =>
        LogResourceChanged(et.EntityTemplateId, newValue, delta, grantContext, isExpiring);

    /// <summary>Counts earned and spent amounts of the tracked resources, with the reason.</summary>
    public void LogResourceChanged(int etid, int newValue, int delta, GrantContext? grantContext, bool isExpiring)
    {
        if (delta == 0 || (!_trackedResources.Contains(etid) && !DiceCurrencies.Contains(etid)))
        {
            return;
        }

        // These two resources have swapped roles, but the reports still use the old names.
        string name = etid switch
        {
            KnownETs.ResourceTileUpgrade => "e_resource_coins",
            KnownETs.Gems => "e_resource_gems",
            _ => ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateName(etid),
        };
        grantContext ??= new GrantContext(GrantContextType.Unknown);
        // Works on a copy, so the context's own properties stay unchanged. The entries set below
        // replace any of the same name from the context.
        var properties = new Dictionary<StatsProp, object?>(grantContext.GetAdditionalStatsProperties());
        properties[StatsProp.entity_template_name] = isExpiring ? "expiring_" + name : name;
        properties[StatsProp.source] = grantContext.GetStatString();
        // The action carries the sign: a delta of -20 is econ_resource_spent with a quantity of
        // 20.
        properties[StatsProp.quantity] = Math.Abs(delta);
        properties[StatsProp.new_value] = newValue;
        Count(delta > 0 ? StatsAction.econ_resource_earned : StatsAction.econ_resource_spent, properties);
    }
}
