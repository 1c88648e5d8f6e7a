namespace Studio.Game;

/// <summary>The price of an amount of one resource in another, at the time of the request.</summary>
public sealed class ResourceConversionOffer
{
    public int CurrencyDesiredEtid { get; init; }

    public int CurrencyDesiredAmount { get; init; }

    public int CurrencyToPayEtid { get; init; }

    public int CurrencyToPayAmount { get; init; }

    /// <summary>The discount included in the price, or null if there is none.</summary>
    public ResourceConversionDiscount? Discount { get; init; }

    /// <summary>0 if there is no discount.</summary>
    public int CurrencyToPayAmountWithoutDiscount { get; init; }

    /// <summary>True if the player can afford the price.</summary>
    public bool Completeable => NetExtra >= 0;

    /// <summary>The player's remaining balance after the purchase. If negative, the missing amount.</summary>
    public int NetExtra { get; init; }

    public bool IsDiscounted => Discount is not null;

    /// <summary>Returns a copy of this offer with another price.</summary>
    public ResourceConversionOffer WithPrice(int price) => price == CurrencyToPayAmount ? this : new()
    {
        CurrencyDesiredEtid = CurrencyDesiredEtid,
        CurrencyDesiredAmount = CurrencyDesiredAmount,
        CurrencyToPayEtid = CurrencyToPayEtid,
        CurrencyToPayAmount = price,
        Discount = Discount,
        CurrencyToPayAmountWithoutDiscount = CurrencyToPayAmountWithoutDiscount,
        NetExtra = NetExtra + CurrencyToPayAmount - price,
    };

    /// <summary>Exchanges the resources, and deducts the costs of the discount. Doesn't check whether the player can afford it.</summary>
    public void ExecuteOffer(Player player, DateTime currTime, string source)
    {
        player.GrantResource(
            CurrencyDesiredEtid, CurrencyDesiredAmount, currTime, Context(player, source, CurrencyToPayEtid, CurrencyToPayAmount));
        player.GrantResource(
            CurrencyToPayEtid, -CurrencyToPayAmount, currTime, Context(player, source, CurrencyDesiredEtid, CurrencyDesiredAmount));
        if (Discount is not null)
        {
            ServiceLocator.Requirements.AssessCosts(
                Discount.Requirements, new() { [StatsProp.additional_source] = $"ResourceConversionDiscount-{source}" });
        }
    }

    private static GrantContext Context(Player player, string source, int exchangedEtid, int exchangedAmount) =>
        new(GrantContextType.ResourceConversion, new()
        {
            [StatsProp.additional_source] = source,
            [StatsProp.exchanged_entity_template_name] = player.EntityTemplateManager.GetEntityTemplateName(exchangedEtid),
            [StatsProp.exchanged_quantity] = exchangedAmount,
        });
}
