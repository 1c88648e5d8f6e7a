namespace Studio.Game;

/// <summary>A gift card that the player can order: a specific product, or a campaign of the partner.</summary>
/// <param name="Id">The id that selects the picture.</param>
/// <param name="MinPennies">The minimum balance in US cents.</param>
/// <param name="Product">The product, or null for a campaign.</param>
public sealed record GiftCardChoice(string Id, string Name, int MinPennies, TremendousProduct? Product = null)
{
    public string ProductId => Product?.ProductId ?? "";

    public string CampaignId => Product is null ? Id : "";

    /// <summary>Returns the specific cards, a card whose recipient chooses the product, and a donation.</summary>
    public static List<GiftCardChoice> FindAll(RewardedPlayGiftCardConfig cards) =>
    [
        .. cards.Products.Select(product => new GiftCardChoice(product.ProductId, product.Name, product.MinUsdPennies, product)),
        new(cards.MultiProductCampaignId, Loc.alize("rewarded_any_card"), cards.MultiProductRewardMinValuePennies),
        new(cards.DonationProductCampaignId, Loc.alize("rewarded_donation"), cards.DonationProductRewardMinValuePennies),
    ];
}
