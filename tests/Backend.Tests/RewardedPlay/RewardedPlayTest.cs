/*
 * Tests how rewarded play pays for completed offers: directly in money for the game's own offers,
 * and in coins that are exchanged for money for those of another app. Each test gets its own
 * backend, with a copy of the authored data to which a partner's offer is added. Enter creates a
 * player and starts rewarded play. RewardedPlayer then sends raw commands with Answer, while Ask
 * reduces a response to the player's state, or null for a refusal.
 */
using System.Globalization;
using System.Net;
using System.Text.Json.Nodes;
using Microsoft.Extensions.DependencyInjection;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class RewardedPlayTest : IAsyncLifetime
{
    /// <summary>
    /// The IDs of the levels and the bar have to match offers in the authored rewarded.json. The
    /// tests expect LevelFive to pay 25 pennies and LevelForty 100.
    /// </summary>
    private const int LevelFive = 101;
    private const int LevelForty = 105;
    private const int FirstBar = 201;
    private const int PartnerApp = 2;
    private const int PartnerOffer = 301;
    private readonly string _folder = Directory.CreateTempSubdirectory("rewarded-").FullName;
    private readonly TestTime _time = new();
    private RunningBackend _services = null!;

    /// <summary>Adds an offer of another app to the authored ones.</summary>
    public async Task InitializeAsync()
    {
        string data = AuthoredFiles.CopyTo(_folder);
        string path = Path.Combine(data, "rewarded.json");
        var rules = JsonNode.Parse(File.ReadAllText(path))!;
        // 47550 coins are deliberately not a multiple of 100, the price of a penny, so that an
        // exchange leaves a remainder of 50.
        rules["apps"]!.AsArray().Add(JsonNode.Parse(
            $$"""{ "AppId": {{PartnerApp}}, "Offers": [{ "OfferId": {{PartnerOffer}}, "GrantAmount": 47550, "DurationSeconds": 3600 }] }"""));
        File.WriteAllText(path, rules.ToJsonString());
        // The tests use DevAdmin commands to complete offers and to get report addresses, which is
        // why developer actions are switched on.
        _services = await BackendApp.Start(Path.Combine(_folder, "services"), time: _time, settings: ["--ServiceData=" + data, "--DeveloperActions=true"]);
    }

    public async Task DisposeAsync()
    {
        await _services.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task Rewards_are_paid_once_even_if_the_first_responses_are_lost()
    {
        using var ana = await Enter(new LostAnswers());
        var offers = (await ana.Answer("Refresh"))["AllApps"]![0]!["Offers"]!.AsArray();
        var gates = offers.Select(offer => (string?)offer!["Requirements"]).OfType<string>().ToList();
        // Each offer needs requirements that the game can parse into exactly one visible entry.
        // OfType drops offers without any, which makes the lists differ in length and fails the
        // test too.
        Assert.Equal(
            Enumerable.Repeat(1, offers.Count), await ana.Game.Do(() => Task.FromResult(gates.ConvertAll(text => RequirementSet.Parse(Json.ReadObject(text)!).Visible.Count))));

        // The game's own offers are paid immediately in money.
        await ana.Ask("MarkOffersExtended", new { Offers = new[] { LevelFive, LevelForty, 999 } });
        await ana.Complete(LevelFive);
        var me = (await ana.Complete(LevelFive))!;
        Assert.Equal(25, Balance(me, "USDPennies"));
        // Offer 999 isn't among the authored ones, so it is left out of the extended offers
        // without failing the request.
        Assert.Equal([$"{LevelFive}", $"{LevelForty}"], me["ProgressionState"]!["1"]!["ExtendedOffers"]!.AsObject().Select(offer => offer.Key));

        // Another app reports that its offer is complete. The player collects the coins and exchanges them for money. Coins that aren't enough for a
        // cent are kept.
        Assert.Null(await ana.Ask("CollectOffer", new { OfferId = PartnerOffer, RewardedAppId = PartnerApp }));
        string report = (await ana.Answer("DevAdmin", new { DevAction = "GenerateCompleteOfferUrl", DevParams = new { OfferId = $"{PartnerOffer}" } }))["ResponseString"]!.GetValue<string>();
        using var partner = new HttpClient();
        // The first account of a new backend is player 1. Changing only the player in the address
        // must make the report invalid, or anyone could redirect a payment.
        Assert.Equal(HttpStatusCode.BadRequest, (await partner.GetAsync(report.Replace("player=1", "player=2", StringComparison.Ordinal))).StatusCode);
        Assert.Equal(HttpStatusCode.OK, (await partner.GetAsync(report)).StatusCode);
        // A repeated report is accepted as well, but must not add a second payment, as the balance
        // after collecting twice shows.
        Assert.Equal(HttpStatusCode.OK, (await partner.GetAsync(report)).StatusCode);
        await ana.Ask("CollectOffer", new { OfferId = PartnerOffer, RewardedAppId = PartnerApp });
        me = (await ana.Ask("CollectOffer", new { OfferId = PartnerOffer, RewardedAppId = PartnerApp }))!;
        Assert.Equal((25, 47550), (Balance(me, "USDPennies"), Balance(me, "SoftCurrency")));
        var exchange = await ana.Answer("Cashout");
        // 47550 coins become 475 pennies, which uses up 47500 and leaves 50.
        Assert.Equal((47500, 475, false), ((int)exchange["CoinsConsumed"]!, (int)exchange["USDPenniesGenerated"]!, (bool)exchange["LimitHit"]!));
        Assert.True((bool)(await ana.Answer("Cashout"))["LimitHit"]!);

        // The complete balance becomes one order, which stays pending.
        var card = new { Email = "ana@example.com", FullName = "Ana", ProductId = "GROCERIES" };
        var order = await ana.Answer("Withdraw", card);
        Assert.True((bool)order["RequiresApproval"]!);
        me = order["Me"]!.AsObject();
        // The 25 pennies from the level and the 475 from the exchange make up the order of 500.
        // The balance drops to 0, but the lifetime earnings stay at 500.
        Assert.Equal((0, 50, 500), (Balance(me, "USDPennies"), Balance(me, "SoftCurrency"), (int)me["USDPenniesLifetimeEarnings"]!));
        var waiting = Assert.Single(me["PendingOrders"]!.AsArray())!;
        Assert.Equal(("500", "ana@example.com", (string)order["OrderId"]!), ($"{waiting["USDPenniesGrant"]}", $"{waiting["EmailRecipient"]}", $"{waiting["PendingOrderId"]}"));
        // Nothing is left to withdraw, so the same request is refused and can't create a second
        // order.
        Assert.Null(await ana.Ask("Withdraw", card));

        await ana.Game.Do(ana.Game.Accounts.DeleteUserAccount);
        using var connection = _services.Services.GetRequiredService<Database>().Open();
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT COUNT(*) FROM gift_card_orders";
        // Ana is the only player of this backend, so the whole table must be empty once her
        // account is deleted.
        Assert.Equal(0L, command.ExecuteScalar());
    }

    [Fact]
    public async Task An_offer_completed_in_another_app_is_paid_out_at_the_next_start()
    {
        using var ana = await Enter();
        await ana.Game.MakePlayer();
        await ana.Ask("DevAdmin", new { DevAction = "CompleteOffer", DevParams = new { OfferId = $"{PartnerOffer}" } });
        // Init alone has to collect the 47550 coins and exchange them, because the test sends no
        // CollectOffer or Cashout. The country is set before it, since the backend refuses
        // countries that it doesn't know.
        Assert.Equal(475, await ana.Game.Do(async () =>
        {
            GameState.GeoIp = new() { Country = "United States" };
            var (rewards, accounts) = (ServiceLocator.RewardedPlay, ana.Game.Accounts);
            await rewards.Init(GameConstants.AppId, accounts.GameSessionToken!, accounts.UserSessionToken!, "1.0.000", "device", "EN");
            return rewards.Me!.USDPenniesBalance;
        }));
    }

    [Fact]
    public async Task Unearned_expired_or_forged_reward_claims_are_refused()
    {
        using var ana = await Enter();
        Assert.Equal(40021, (int)(await ana.Answer("Init", new { RequirementsContext = new { Country = "Atlantis" } }))["ErrorCode"]!);
        await ana.Ask("MarkOffersExtended", new { Offers = new[] { LevelFive } });
        // The hash is computed for the shifted time and therefore matches, so the claim is refused
        // although it is correctly signed. The same offer is paid below, when its time is the
        // backend's.
        Assert.Null(await ana.Complete(LevelForty, aside: TimeSpan.FromDays(2)));
        Assert.Null(await ana.Complete(PartnerOffer));
        Assert.Null(await ana.Complete(FirstBar));
        Assert.Null(await ana.Ask("DirectCompleteOffer", new { OfferId = LevelForty, CurrentTime = _time.GetUtcNow().ToUnixTimeSeconds(), Hash = "" }));
        _time.Ahead = TimeSpan.FromDays(8);
        // LevelFive was extended on the first day and has expired after eight. LevelForty was
        // never marked as extended, so it can still be paid.
        Assert.Null(await ana.Complete(LevelFive));
        Assert.Equal(100, Balance(await ana.Complete(LevelForty), "USDPennies"));
        Assert.Null(await ana.Ask("Withdraw", new { Email = "ana@example.com", FullName = "Ana", ProductId = "CINEMA" }));
    }

    [Fact]
    public async Task A_new_account_cannot_complete_offers_faster_than_possible()
    {
        // This backend runs without developer actions and with the default data. It has its own
        // folder but shares the clock, and is stopped when the method ends, before DisposeAsync
        // deletes the parent folder.
        await using var services = await BackendApp.Start(Path.Combine(_folder, "strangers"), time: _time);
        using var ana = await Enter(services: services);

        // After an hour, only one of the two offers can have been reached.
        Assert.Equal([null, null], new[] { await ana.Complete(LevelFive), await ana.Complete(FirstBar) });
        _time.Ahead += TimeSpan.FromHours(1);
        Assert.Single(new[] { await ana.Complete(LevelFive), await ana.Complete(FirstBar) }, paid => paid is not null);
    }

    /// <summary>
    /// A currency is a list of grants, so the balance is their sum, and 0 for an empty list. A
    /// refused request passes null here, which throws and fails the test.
    /// </summary>
    private static int Balance(JsonObject? me, string currency) => me![currency]!.AsArray().Sum(grant => (int)grant!["GrantAmount"]!);

    /// <summary>Creates a player whose game has started rewarded play.</summary>
    private async Task<RewardedPlayer> Enter(HttpMessageHandler? connection = null, RunningBackend? services = null)
    {
        var game = new TestGame((services ?? _services).Address, connection: connection);
        await game.Identify();
        await game.EnterSocial();
        var player = new RewardedPlayer(game, game.Social.Profiles.Me!.PlayerId, _time);
        Assert.NotNull(await player.Ask("Init", new { RequirementsContext = new { Country = "United States" } }));
        // The result isn't checked, because a backend without developer actions may refuse this
        // command.
        await player.Ask("DevAdmin", new { DevAction = "SetExperimentOverrides", Overrides = new { progressive_ltv = 0 } });
        return player;
    }

    private sealed class Reply : ServiceReply
    {
        public JsonObject Json { get; set; } = [];
    }

    private sealed record RewardedPlayer(TestGame Game, long PlayerId, TestTime Time) : IDisposable
    {
        /// <summary>Returns the player's state, or null if the request was refused.</summary>
        public async Task<JsonObject?> Ask(string action, object? arguments = null)
        {
            var answer = await Answer(action, arguments);
            // Each response must contain the player's state exactly when it is successful, so that
            // null reliably means a refusal.
            Assert.Equal((bool)answer["Successful"]!, answer.ContainsKey("Me"));
            return answer["Me"]?.AsObject();
        }

        public async Task<JsonObject> Answer(string action, object? arguments = null) => (await Game.Do(() =>
        {
            var sender = new ServiceSender(GameConstants.AppId, Game.Accounts.GameSessionToken, Game.Accounts.UserSessionToken, "1.0.000", "device").ToArguments("EN");
            // Arguments and responses pass through JSON text in both directions, because the
            // game's Json class and System.Text.Json use different object types.
            return new ServiceClient("Rewarded", sender, isSigned: true).Post(new ServiceCommand<Reply>(action)
            {
                Arguments = Json.ReadObject(System.Text.Json.JsonSerializer.Serialize(arguments ?? new { }))!,
                Read = (reply, json) => reply.Json = JsonNode.Parse(Json.Write(json))!.AsObject(),
            });
        })).Json;

        public async Task<JsonObject?> Complete(int offer, TimeSpan aside = default)
        {
            long now = (Time.GetUtcNow() + aside).ToUnixTimeSeconds();
            // The hash is SHA256 applied twice to the player, the offer and the time, joined
            // without separators. Player 1 completing offer 101 at 1700000000 hashes
            // "11011700000000".
            return await Ask("DirectCompleteOffer", new { OfferId = offer, CurrentTime = now, Hash = HashUtils.SHA256(HashUtils.SHA256(string.Create(CultureInfo.InvariantCulture, $"{PlayerId}{offer}{now}"))) });
        }

        public void Dispose() => Game.Dispose();
    }
}
