using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Rewarded play: players reach goals in this game or in others, get coins and money for them, and exchange the money for gift cards. All responses
/// except refusals contain the player as "Me", because games treat every response with it as a success.
/// </summary>
internal sealed class RewardedService(
    RewardedSettings settings, RewardedUsers users, RewardedView view, IGiftCardPartner giftCards, OfferReports reports, DeveloperRights rights, FirstAnswers first,
    Sessions sessions, Accounts accounts, PlayLimits limits, Database database, TimeProvider time) : IJsonService
{
    /// <summary>The clock of a game may be this far off, for example because its device was asleep.</summary>
    private static readonly TimeSpan _mostAside = TimeSpan.FromDays(1);

    private const int MaxNameLength = 100;

    private long Now => time.GetUtcNow().ToUnixTimeSeconds();

    public async Task<JsonObject> Answer(ServiceCall call)
    {
        long playerId = sessions.Require(call).PlayerId;
        var answer = call.Action switch
        {
            "Init" => await Init(call, playerId),
            "Refresh" => DescribeOffers(),
            "Cashout" => await Change(call, playerId, connection => Exchange(connection, playerId)),
            "CollectOffer" => await Change(call, playerId, connection => Collect(connection, call, playerId)),
            "DirectCompleteOffer" => await Change(call, playerId, connection => Complete(connection, call, playerId)),
            "MarkOffersExtended" => await Change(call, playerId, connection => Extend(connection, call, playerId)),
            "Withdraw" => await Withdraw(call, playerId),
            "DevAdmin" => await Try(call, playerId),
            _ => throw Refusal(),
        };
        using var connection = database.Open();
        answer["Me"] = connection.Look(_ => users.Has(connection, playerId) ? view.Describe(connection, playerId) : throw Refusal());
        return answer;
    }

    private static RefusedException Refusal() => new(ErrorCodes.UnreadableRequest);

    private async Task<JsonObject> Init(ServiceCall call, long playerId)
    {
        string country = call.Parts("RequirementsContext").FirstOrDefault()?.Text("Country") ?? "";
        if (!settings.Countries.Contains(country))
        {
            throw new RefusedException(ErrorCodes.RegionLocked);
        }

        await database.Change(connection => users.Join(connection, playerId, country, Now));
        return DescribeOffers();
    }

    private JsonObject DescribeOffers() => new() { ["AllApps"] = settings.AppsToJson(), ["Config"] = settings.ConfigToJson() };

    /// <summary>
    /// Makes a change for a player who takes part in rewarded play. A repeated request changes nothing, and gets the same response.
    /// </summary>
    private async Task<JsonObject> Change(ServiceCall call, long playerId, Func<SqliteConnection, JsonObject> work) =>
        (await first.Change(playerId, call, Now, connection => users.Has(connection, playerId) ? work(connection) : throw Refusal())).Answer;

    private JsonObject Exchange(SqliteConnection connection, long playerId)
    {
        int? pennies = users.Exchange(connection, playerId, Now);
        return new()
        {
            ["CoinsConsumed"] = (pennies ?? 0) * settings.CoinsPerPenny,
            ["USDPenniesGenerated"] = pennies ?? 0,
            ["LimitHit"] = pennies is null,
        };
    }

    private JsonObject Collect(SqliteConnection connection, ServiceCall call, long playerId) =>
        settings.Find(call.Number("OfferId")) is { } offer && offer.AppId == call.Number("RewardedAppId") && users.Collect(connection, playerId, offer, Now)
            ? []
            : throw Refusal();

    /// <summary>
    /// Completes an offer that the player's own game reports. The hash contains no secret, so it only proves that the request is complete. What
    /// counts is the player's session, that the offer is available to the player, and that it hasn't been paid yet. Offers that were completed just
    /// before they expired can be reported up to a day later.
    /// </summary>
    private JsonObject Complete(SqliteConnection connection, ServiceCall call, long playerId)
    {
        long sentOn = call.Number("CurrentTime");
        string proof = Hash(Hash(string.Create(CultureInfo.InvariantCulture, $"{playerId}{call.Number("OfferId")}{sentOn}")));
        if (proof != call.Text("Hash") || Math.Abs((decimal)sentOn - Now) > (decimal)_mostAside.TotalSeconds
            || settings.Find(call.Number("OfferId")) is not { Hidden: false } offer || offer.AppId != settings.OwnAppId
            || !users.HasVariants(connection, playerId, offer) || users.IsOver(connection, playerId, offer, Now - (long)_mostAside.TotalSeconds))
        {
            throw Refusal();
        }

        if (!limits.CanHavePlayed(offer.LeastMatches, accounts.FindCreation(connection, playerId) ?? Now))
        {
            throw new RefusedException(ErrorCodes.EarnedTooFast);
        }

        users.Complete(connection, playerId, offer, Now);
        return [];
    }

    private JsonObject Extend(SqliteConnection connection, ServiceCall call, long playerId)
    {
        foreach (var offer in call.Numbers("Offers").Distinct().Select(settings.Find).OfType<RewardedOffer>().Where(offer => !offer.Hidden))
        {
            users.Extend(connection, playerId, offer, Now);
        }

        return [];
    }

    private async Task<JsonObject> Withdraw(ServiceCall call, long playerId)
    {
        string name = call.Text("FullName").Trim();
        var wish = new GiftCardOrder(0, 0, Accounts.CheckEmail(call.Text("Email")), name, call.Text("CampaignId"), call.Text("ProductId"));
        if (name.Length is 0 or > MaxNameLength || settings.FindMinimum(wish.CampaignId, wish.ProductId) is not { } minimum)
        {
            throw Refusal();
        }

        GiftCardOrder? order = null;
        var answer = await Change(call, playerId, connection =>
        {
            order = users.Withdraw(connection, playerId, wish, minimum, Now) ?? throw Refusal();
            return new() { ["OrderId"] = order.OrderId.ToString(CultureInfo.InvariantCulture) };
        });
        if (order is not null && await giftCards.Send(order))
        {
            await database.Change(connection => users.MarkSent(connection, order.OrderId, Now));
        }

        using var connection = database.Open();
        answer["RequiresApproval"] = !users.IsSent(connection, long.Parse(answer["OrderId"]!.GetValue<string>(), CultureInfo.InvariantCulture));
        return answer;
    }

    /// <summary>Actions with which developers test the screens.</summary>
    private async Task<JsonObject> Try(ServiceCall call, long playerId)
    {
        rights.Require();
        var arguments = call.Parts("DevParams").FirstOrDefault();
        long offerId = long.TryParse(arguments?.Text("OfferId"), CultureInfo.InvariantCulture, out long id) ? id : 0;
        return call.Text("DevAction") switch
        {
            "SetExperimentOverrides" => await Change(call, playerId, connection =>
            {
                users.SetOverrides(connection, playerId, call.Parts("Overrides").SelectMany(part => part.Members().Select(member => (member.Key, Value: part.Int(member.Key))))
                    .Where(variant => settings.Experiments.ContainsKey(variant.Key)).ToDictionary(variant => variant.Key, variant => variant.Value));
                return [];
            }),
            "CompleteOffer" when settings.Find(offerId) is { } offer => await Change(call, playerId, connection =>
            {
                users.Complete(connection, playerId, offer, Now);
                return [];
            }),
            "GenerateCompleteOfferUrl" when settings.Find(offerId) is { } offer =>
                new() { ["ResponseString"] = reports.MakeAddress(call.Address, arguments!.Text("DropLabel") == "true" ? 0 : playerId, offer) },
            _ => throw Refusal(),
        };
    }

    private static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
