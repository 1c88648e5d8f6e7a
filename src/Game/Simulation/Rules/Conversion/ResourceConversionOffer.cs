namespace Studio.Game;

/// <summary>What an amount of one resource costs in another, at the moment it was asked.</summary>
public sealed class ResourceConversionOffer
{
    public int CurrencyDesiredEtid { get; init; }

    public int CurrencyDesiredAmount { get; init; }

    public int CurrencyToPayEtid { get; init; }

    public int CurrencyToPayAmount { get; init; }

    /// <summary>The discount that is in the price; null for none.</summary>
    public ResourceConversionDiscount? Discount { get; init; }

    /// <summary>0 without a discount.</summary>
    public int CurrencyToPayAmountWithoutDiscount { get; init; }

    /// <summary>The player can pay the price.</summary>
    public bool Completeable => NetExtra >= 0;

    /// <summary>What the player would keep of the paying resource; negative for what is missing.</summary>
    public int NetExtra { get; init; }

    public bool IsDiscounted => Discount is not null;

    /// <summary>The same for another price.</summary>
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

    /// <summary>Moves both resources and takes what the discount demands. Whether the player can pay is the caller's question.</summary>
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
