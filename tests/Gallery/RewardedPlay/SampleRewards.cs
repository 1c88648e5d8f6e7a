/*
 * Answers the game's rewarded play requests from rewarded.json and the properties that a scene
 * sets. Connect makes this object the target of requests, prepares the player and then initializes
 * the game's own service. Each request gets the same full answer from Answer, whose player part
 * comes from DescribeMe. The properties can be set only on creation, so a scene's state is fixed
 * before it connects.
 */
using System.Text.Json.Nodes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>A fake service for rewarded play, with the offers from the service data, and a player who takes part.</summary>
internal sealed class SampleRewards : SampleServices
{
    /// <summary>
    /// The same moment to which SampleGame sets the clock, in Unix seconds. If one changes, the
    /// other must too, or the age of expired offers shifts.
    /// </summary>
    private static readonly long _now = new DateTimeOffset(2027, 3, 10, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
    /// <summary>
    /// Stays unchanged, because every answer is built from copies of its nodes.
    /// </summary>
    private readonly JsonNode _rules = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "rewarded.json")))!;

    /// <summary>Whether turns fill progress bars. If false, there are offers.</summary>
    public bool HasBars { get; init; }

    /// <summary>Whether the service pays by the revenue from a player, and has no offers.</summary>
    public bool HasNoOffers { get; init; }

    /// <summary>
    /// The balance. 0 is sent as an empty list of grants, not as a grant of 0.
    /// </summary>
    public int Pennies { get; init; }

    /// <summary>The amount that has been exchanged for gift cards, which are still pending.</summary>
    public int Ordered { get; init; }

    /// <summary>The completed offers.</summary>
    public int[] Completed { get; init; } = [];

    /// <summary>The expired offers.</summary>
    public int[] Expired { get; init; } = [];

    protected override async Task Connect()
    {
        // Must come before Init below, so that its requests reach this object.
        ServiceLocator.Requests = new HttpRequestManager(this);
        var player = GameState.Player;
        player.PlayerStats = new() { GamesPlayed = 60, GamesStarted = 60 };
        player.LevelState[LevelManager.PlayerLevelConfig] = new() { LevelIndex = 3, SeenLevelIndex = 3, XpInLevel = 70 };
        // Puts the player in variant "1" of the experiment before the service starts.
        player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.RewardedApp] = "1" });
        await ServiceLocator.RewardedPlay.Init(GameConstants.AppId, "", "", "1", "device", "EN");
    }

    protected override JsonObject Init() => Answer("", null);

    /// <summary>
    /// Ignores the address and the body. One object carries the offers, the configuration, the
    /// player's state and the result of an order, so it serves for all requests.
    /// </summary>
    protected override JsonObject Answer(string address, JsonNode? body)
    {
        // A JSON node can have only one parent, so the offers are copied before they go into the
        // answer. The copy also keeps the change below out of _rules; otherwise a second answer
        // would encode the requirements twice.
        var apps = _rules["apps"]!.DeepClone().AsArray();
        foreach (var offer in apps[0]!["Offers"]!.AsArray())
        {
            // The requirements are sent as a string that contains JSON, so {"a":1} becomes
            // "{\"a\":1}". Only the offers of the first app are converted.
            offer!["Requirements"] = offer["Requirements"]!.ToJsonString();
        }

        // Gift cards are keyed by product id, and each value is again JSON inside a string, with
        // the product wrapped in an object.
        var cards = _rules["products"]!.AsArray().Select(product =>
            KeyValuePair.Create((string)product!["id"]!, (JsonNode?)new JsonObject { ["product"] = product.DeepClone() }.ToJsonString()));
        return new()
        {
            ["AllApps"] = apps,
            ["Config"] = new JsonObject
            {
                ["RedeemRateSeconds"] = 86400,
                ["CoinsPerPenny"] = 100,
                ["GiftCardConfig"] = new JsonObject
                {
                    ["UseCustomProductIcons"] = true,
                    ["MultiProductCampaignId"] = "ANY-CARD",
                    ["MultiProductRewardMinValuePennies"] = 100,
                    ["DonationProductCampaignId"] = "DONATION",
                    ["DonationProductRewardMinValuePennies"] = 100,
                    ["IndividualProductDetails"] = new JsonObject(cards),
                },
            },
            ["Me"] = DescribeMe(),
            ["RequiresApproval"] = true,
            ["OrderId"] = "1",
        };
    }

    /// <summary>
    /// The two flags become variants 1 or 0. Completed offers are marked as collected, so no reward
    /// is left to claim. Expired offers were offered 40,000,000 seconds before _now, about 463
    /// days.
    /// </summary>
    private JsonObject DescribeMe() => new()
    {
        ["Variants"] = new JsonObject { [KnownRewardedExperiments.ProgressiveLtv] = HasBars ? 1 : 0, [KnownRewardedExperiments.LTVPayouts] = HasNoOffers ? 1 : 0 },
        ["USDPennies"] = Pennies == 0 ? [] : new JsonArray(new JsonObject { ["GrantAmount"] = Pennies, ["GrantSource"] = "Offer 101" }),
        ["PendingOrders"] = Ordered == 0 ? [] : new JsonArray(new JsonObject { ["USDPenniesGrant"] = Ordered }),
        ["ProgressionState"] = new JsonObject
        {
            ["1"] = new JsonObject
            {
                ["CompletedOffers"] = new JsonObject(Completed.Select(id => KeyValuePair.Create($"{id}", (JsonNode?)new JsonObject { ["Collected"] = true }))),
                ["ExtendedOffers"] = new JsonObject(Expired.Select(id => KeyValuePair.Create($"{id}", (JsonNode?)new JsonObject { ["OfferedOn"] = _now - 40000000 }))),
            },
        },
    };
}
