namespace Studio.Game;

/// <summary>A store product. The data reported by the store is only kept in memory.</summary>
public sealed partial class IAPComponent
{
    /// <summary>The formatted price with its currency.</summary>
    public string? LocalizedPrice { get; set; }

    /// <summary>The three-letter currency code of the price.</summary>
    public string? LocalCurrency { get; set; }

    public decimal LocalizedPriceRaw { get; set; }

    public string? NativeProductId { get; set; }

    /// <summary>The billing period of a subscription in days.</summary>
    public int NativeDuration { get; set; }

    /// <summary>The length of the free trial in days.</summary>
    public int NativePromotionDuration { get; set; }

    /// <summary>
    /// True if the player can use everything in the product. False if it includes ad-free time that the player doesn't need, since the advertised
    /// value would be wrong.
    /// </summary>
    public bool IsAllOfUse => GameState.Player.CanUseAdFreeTime || Grants.All(grant => grant.GrantType != GrantType.ExtendAdFreeGrant);

    /// <summary>Sets default values, which are used until the store has responded.</summary>
    public void DoDefaultAssignment(string etName)
    {
        LocalizedPriceRaw = MsrpPennies / 100m;
        LocalizedPrice = StringUtils.FormatDollars(MsrpPennies);
        LocalCurrency = "USD";
        NativeProductId = etName;
        NativeDuration = SubscriptionDurationDays;
        NativePromotionDuration = FreePromotionDurationDays;
    }
}
