using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>The authored settings of rewarded play, with its offers and gift cards.</summary>
/// <param name="Countries">The countries in which it is available, as named by the discovery service.</param>
/// <param name="RedeemRateSeconds">The minimum time between two exchanges of coins.</param>
/// <param name="CoinsPerPenny">The number of coins for a US cent.</param>
/// <param name="Experiments">The relative share of each variant, for each experiment.</param>
/// <param name="MultiProduct">The option for which the recipient chooses the gift card.</param>
/// <param name="Donation">The option that donates the money.</param>
/// <param name="Products">The single gift cards, in the partner's format.</param>
/// <param name="Apps">The apps with their offers, in the format that games read.</param>
internal sealed record RewardedSettings(
    string[] Countries, long RedeemRateSeconds, int CoinsPerPenny, Dictionary<string, int[]> Experiments, GiftCardCampaign MultiProduct, GiftCardCampaign Donation,
    [property: JsonConverter(typeof(ForGames<GameFiles.Product[], JsonObject[]>))] JsonObject[] Products,
    [property: JsonConverter(typeof(ForGames<GameFiles.App[], JsonObject[]>))] JsonObject[] Apps) : ICheckedRecord
{
    private readonly Dictionary<long, RewardedOffer> _offers = Apps
        .SelectMany(app => app["Offers"]!.AsArray(), (app, offer) => offer.Deserialize<RewardedOffer>()! with { AppId = app["AppId"]!.GetValue<long>() })
        .ToDictionary(offer => offer.OfferId);

    private readonly Dictionary<string, int> _minimums = Products.ToDictionary(
        product => product["id"]!.GetValue<string>(), product => (int)(product["skus"]![0]!["min"]!.GetValue<decimal>() * 100));

    private byte[]? _apps;
    private byte[]? _config;

    /// <summary>This game's own id, which is always the first.</summary>
    public long OwnAppId { get; } = Apps[0]["AppId"]!.GetValue<long>();

    public static RewardedSettings Read(IConfiguration configuration) => ServiceData.Read<RewardedSettings>(configuration, "rewarded.json");

    public void Check() => ICheckedRecord.Require(
        _offers.Values.SelectMany(offer => offer.Variants).All(variant => Experiments.ContainsKey(variant.Experiment ?? "")), "An offer refers to an experiment that doesn't exist");

    /// <summary>Returns null if the offer no longer exists.</summary>
    public RewardedOffer? Find(long offerId) => _offers.GetValueOrDefault(offerId);

    /// <summary>Returns the minimum balance for a gift card, in cents, or null if there is no such card.</summary>
    public int? FindMinimum(string campaignId, string productId) =>
        productId.Length > 0 ? _minimums.TryGetValue(productId, out int minimum) ? minimum : null
        : campaignId == MultiProduct.Id ? MultiProduct.MinPennies
        : campaignId == Donation.Id ? Donation.MinPennies
        : null;

    /// <summary>Returns a player's fixed random number from 0 to 1 for an experiment, and the variant that it selects.</summary>
    public (float Roll, int Variant) Draw(string experiment, long playerId)
    {
        byte[] hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{playerId} {experiment}"));
        float roll = BinaryPrimitives.ReadUInt16LittleEndian(hash) / 65536f;
        int[] shares = Experiments[experiment];
        float rest = roll * shares.Sum();
        int variant = 0;
        while (rest >= shares[variant])
        {
            rest -= shares[variant++];
        }

        return (roll, variant);
    }

    public JsonNode? AppsToJson() => RawJson.From(_apps ??= RawJson.Write(new JsonArray([.. Apps.Select(ToJson)])));

    public JsonNode? ConfigToJson() => RawJson.From(_config ??= RawJson.Write(new JsonObject
    {
        ["RedeemRateSeconds"] = RedeemRateSeconds,
        ["CoinsPerPenny"] = CoinsPerPenny,
        ["ExtendedConfiguration"] = "",
        ["GiftCardConfig"] = new JsonObject
        {
            // Otherwise, the pictures would be loaded from the partner's server.
            ["UseCustomProductIcons"] = true,
            ["MultiProductCampaignId"] = MultiProduct.Id,
            ["MultiProductRewardMinValuePennies"] = MultiProduct.MinPennies,
            ["DonationProductCampaignId"] = Donation.Id,
            ["DonationProductRewardMinValuePennies"] = Donation.MinPennies,
            ["IndividualProductDetails"] = new JsonObject(Products.Select(product => KeyValuePair.Create(
                product["id"]!.GetValue<string>(), ToText(new JsonObject { ["product"] = product.DeepClone() })))),
        },
    }));

    /// <summary>Converts the requirements to strings, as games expect them.</summary>
    private static JsonNode ToJson(JsonObject app)
    {
        var copy = app.DeepClone().AsObject();
        foreach (var part in copy["Offers"]!.AsArray().Select(offer => offer!.AsObject()).Prepend(copy))
        {
            if (part["Requirements"] is { } requirements)
            {
                part["Requirements"] = ToText(requirements);
            }
        }

        return copy;
    }

    private static JsonNode? ToText(JsonNode json) => Encoding.UTF8.GetString(RawJson.Write(json));
}
