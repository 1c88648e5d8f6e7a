namespace Studio.Game;

/// <summary>The gift cards that players can order.</summary>
public sealed record RewardedPlayGiftCardConfig
{
    /// <summary>True to show the game's own pictures for products that have one.</summary>
    public bool UseCustomProductIcons { get; private init; }

    /// <summary>The campaign for a card whose recipient chooses the product. The next property is its minimum balance in US cents.</summary>
    public string MultiProductCampaignId { get; private init; } = "";

    public int MultiProductRewardMinValuePennies { get; private init; }

    /// <summary>The campaign for donations. The next property is its minimum balance in US cents.</summary>
    public string DonationProductCampaignId { get; private init; } = "";

    public int DonationProductRewardMinValuePennies { get; private init; }

    /// <summary>The specific gift cards, in display order.</summary>
    public List<TremendousProduct> Products { get; private init; } = [];

    /// <summary>The lowest minimum balance of all gift cards, in US cents.</summary>
    public int LeastPennies => Products.Select(product => product.MinUsdPennies).Append(MultiProductRewardMinValuePennies).Append(DonationProductRewardMinValuePennies).Min();

    /// <summary>Returns the legal text that the partner requires for a card. Campaigns use the text of the first product.</summary>
    public string GetDisclosure(TremendousProduct? product) => (product ?? Products.FirstOrDefault())?.Disclosure ?? "";

    /// <summary>Parses the configuration. Throws if it is invalid.</summary>
    public static RewardedPlayGiftCardConfig Parse(Dictionary<string, object?> raw)
    {
        string? missing = new[]
        {
            "MultiProductCampaignId", "MultiProductRewardMinValuePennies", "DonationProductCampaignId", "DonationProductRewardMinValuePennies", "IndividualProductDetails",
        }.FirstOrDefault(key => !raw.ContainsKey(key));
        return missing is not null ? throw new FormatException(missing) : new()
        {
            UseCustomProductIcons = raw.SafeGetBool("UseCustomProductIcons"),
            MultiProductCampaignId = raw.SafeGetString("MultiProductCampaignId"),
            MultiProductRewardMinValuePennies = raw.SafeGetInt("MultiProductRewardMinValuePennies"),
            DonationProductCampaignId = raw.SafeGetString("DonationProductCampaignId"),
            DonationProductRewardMinValuePennies = raw.SafeGetInt("DonationProductRewardMinValuePennies"),
            Products = [.. (raw.SafeGetDict("IndividualProductDetails") ?? throw new FormatException("IndividualProductDetails"))
                .Select(product => TremendousProduct.ParseFrom(Json.ReadObject(product.Value as string) ?? throw new FormatException("JSON of the product " + product.Key)))],
        };
    }
}
