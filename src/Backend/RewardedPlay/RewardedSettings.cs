using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Studio.Backend;

/// <summary>The authored offers of rewarded play, and what players get for them.</summary>
/// <param name="Countries">Where it is open, as the discovery names them.</param>
/// <param name="RedeemRateSeconds">So long after an exchange of coins comes the next one.</param>
/// <param name="CoinsPerPenny">What a US cent costs.</param>
/// <param name="Experiments">The shares of each one's variants, from 0 on.</param>
/// <param name="MultiProduct">The choice of a gift card that whoever gets it picks.</param>
/// <param name="Donation">The choice that gives the money away.</param>
/// <param name="Products">The single gift cards, as a partner describes them.</param>
/// <param name="Apps">Whose offers there are, as games read them.</param>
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

    /// <summary>The first one is this game itself.</summary>
    public long OwnAppId { get; } = Apps[0]["AppId"]!.GetValue<long>();

    public static RewardedSettings Read(IConfiguration configuration) => ServiceData.Read<RewardedSettings>(configuration, "rewarded.json");

    public void Check() => ICheckedRecord.Require(
        _offers.Values.SelectMany(offer => offer.Variants).All(variant => Experiments.ContainsKey(variant.Experiment ?? "")), "An offer refers to an experiment that doesn't exist");

    /// <summary>Gives null for an offer that is no more.</summary>
    public RewardedOffer? Find(long offerId) => _offers.GetValueOrDefault(offerId);

    /// <summary>The least balance, in cents, that a gift card takes; null when there is no such card.</summary>
    public int? FindMinimum(string campaignId, string productId) =>
        productId.Length > 0 ? _minimums.TryGetValue(productId, out int minimum) ? minimum : null
        : campaignId == MultiProduct.Id ? MultiProduct.MinPennies
        : campaignId == Donation.Id ? Donation.MinPennies
        : null;

    /// <summary>A player's number from 0 to 1 in an experiment, and the variant that it stands for.</summary>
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
            // Pictures of a partner would come from elsewhere.
            ["UseCustomProductIcons"] = true,
            ["MultiProductCampaignId"] = MultiProduct.Id,
            ["MultiProductRewardMinValuePennies"] = MultiProduct.MinPennies,
            ["DonationProductCampaignId"] = Donation.Id,
            ["DonationProductRewardMinValuePennies"] = Donation.MinPennies,
            ["IndividualProductDetails"] = new JsonObject(Products.Select(product => KeyValuePair.Create(
                product["id"]!.GetValue<string>(), ToText(new JsonObject { ["product"] = product.DeepClone() })))),
        },
    }));

    /// <summary>Games read requirements from texts.</summary>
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
