namespace Studio.Game;

/// <summary>The gift cards that money can become.</summary>
public sealed record RewardedPlayGiftCardConfig
{
    /// <summary>The game shows pictures of its own for the products that it has some for.</summary>
    public bool UseCustomProductIcons { get; private init; }

    /// <summary>The choice of a card that whoever gets it picks, and the least balance for it in US cents.</summary>
    public string MultiProductCampaignId { get; private init; } = "";

    public int MultiProductRewardMinValuePennies { get; private init; }

    /// <summary>The choice that gives the money away, and the least balance for it in US cents.</summary>
    public string DonationProductCampaignId { get; private init; } = "";

    public int DonationProductRewardMinValuePennies { get; private init; }

    /// <summary>The single cards, in their order.</summary>
    public List<TremendousProduct> Products { get; private init; } = [];

    /// <summary>The least balance in US cents that any of them takes.</summary>
    public int LeastPennies => Products.Select(product => product.MinUsdPennies).Append(MultiProductRewardMinValuePennies).Append(DonationProductRewardMinValuePennies).Min();

    /// <summary>What the partner wants to be told with a card; with a choice of cards it is what holds for the single ones.</summary>
    public string GetDisclosure(TremendousProduct? product) => (product ?? Products.FirstOrDefault())?.Disclosure ?? "";

    /// <summary>Fails for what is no whole configuration.</summary>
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
