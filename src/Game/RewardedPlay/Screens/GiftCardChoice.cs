namespace Studio.Game;

/// <summary>A gift card that the balance can become: a single one, or a partner's campaign.</summary>
/// <param name="Id">By which the game knows its picture.</param>
/// <param name="MinPennies">The least balance for it, in US cents.</param>
/// <param name="Product">Null for a campaign.</param>
public sealed record GiftCardChoice(string Id, string Name, int MinPennies, TremendousProduct? Product = null)
{
    public string ProductId => Product?.ProductId ?? "";

    public string CampaignId => Product is null ? Id : "";

    /// <summary>Single cards, a choice of one that whoever gets it picks, and a donation.</summary>
    public static List<GiftCardChoice> FindAll(RewardedPlayGiftCardConfig cards) =>
    [
        .. cards.Products.Select(product => new GiftCardChoice(product.ProductId, product.Name, product.MinUsdPennies, product)),
        new(cards.MultiProductCampaignId, Loc.alize("rewarded_any_card"), cards.MultiProductRewardMinValuePennies),
        new(cards.DonationProductCampaignId, Loc.alize("rewarded_donation"), cards.DonationProductRewardMinValuePennies),
    ];
}
