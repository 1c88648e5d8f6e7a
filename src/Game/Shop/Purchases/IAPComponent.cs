namespace Studio.Game;

/// <summary>A product of the store. What the store tells of it stands beside the record and is kept nowhere.</summary>
public sealed partial class IAPComponent
{
    /// <summary>The price as players read it, with its currency.</summary>
    public string? LocalizedPrice { get; set; }

    /// <summary>The price's currency as three letters.</summary>
    public string? LocalCurrency { get; set; }

    public decimal LocalizedPriceRaw { get; set; }

    public string? NativeProductId { get; set; }

    /// <summary>Days of one period of a subscription.</summary>
    public int NativeDuration { get; set; }

    /// <summary>Days that cost nothing at first.</summary>
    public int NativePromotionDuration { get; set; }

    /// <summary>The player can use all that is in it. What offers say of their worth counts days without adverts, too.</summary>
    public bool IsAllOfUse => GameState.Player.CanUseAdFreeTime || Grants.All(grant => grant.GrantType != GrantType.ExtendAdFreeGrant);

    /// <summary>What holds until the store answers.</summary>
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
