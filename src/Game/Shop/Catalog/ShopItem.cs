namespace Studio.Game;

/// <summary>An item in a shop, sold for money or for a resource such as gems.</summary>
public sealed partial class ShopItem : IHasRequirements
{
    private const string DefaultGoods = "UI/Shop/PowerUp";
    private const string DefaultProduct = "UI/Shop/GemPack";

    private static readonly Logger _log = Logger.For<ShopItem>();

    /// <summary>Returns the item's own price, or else that of the first resource in it. Returns null if there is none.</summary>
    public List<Requirement>? GetCost(Player player)
    {
        var first = Contents.FirstOrDefault(grant => grant.GrantType == GrantType.ResourceGrant);
        if (Requirements?.Cost.Count > 0)
        {
            return [.. Requirements.Cost.Select(cost => Reduce(player, cost, first))];
        }

        if (first is null || player.GetEntityTemplateById(first.GrantSubjectId) is not { } resource)
        {
            _log.Error("Failed to find a resource for pricing purposes");
            return null;
        }

        if (player.GetResourceOffer(resource.EntityTemplateId, first.GrantAmount, GameTime.Now, KnownETs.Gems) is not { } offer)
        {
            _log.Error($"Failed to find an offer for pricing purposes {resource.EntityTemplateId}");
            return null;
        }

        return
        [
            new Requirement
            {
                RequirementType = RequirementType.ResourceRequirement,
                CheckType = RequirementCheckType.GreaterThanOrEqualTo,
                CheckSubjectId = offer.CurrencyToPayEtid,
                CheckAmount = offer.CurrencyToPayAmount,
            },
        ];
    }

    /// <summary>Applies the player's current discount on the sold resource to the price.</summary>
    private static Requirement Reduce(Player player, Requirement cost, Grant? goods)
    {
        int price = cost.RequirementType == RequirementType.ResourceRequirement && goods is not null ? player.Discount(goods.GrantSubjectId, cost.CheckAmount) : cost.CheckAmount;
        if (price == cost.CheckAmount)
        {
            return cost;
        }

        var reduced = cost.Clone();
        reduced.CheckAmount = price;
        return reduced;
    }

    /// <summary>Returns the layout that currently shows the item to the player. Items without one use a default layout.</summary>
    public string GetItemLayoutPath()
    {
        var special = ItemLayout?.Overrides.FirstOrDefault(
            o => ServiceLocator.Requirements.CheckRequirements(o.Requirements, GameState.Player, GameTime.Now));
        return special is { Path.Length: > 0 } ? special.Path
            : ItemLayout is { Path.Length: > 0 } ? ItemLayout.Path
            : IapEntityTemplateId != 0 ? DefaultProduct
            : DefaultGoods;
    }
}
