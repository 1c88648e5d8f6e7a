/*
 * Builds one JSON object from a player's row in rewarded_users, the experiment draws, the grants,
 * the gift card orders and the offers. Describe creates the object, and the Add methods then write
 * their own properties into it, while DescribeApps returns a separate object keyed by app. The SQL
 * here only reads. Offer details and experiment draws come from the settings, so the result
 * depends on them as well as on the stored rows.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Describes the player's progress and earnings in rewarded play, in the format that games read.</summary>
internal sealed class RewardedView(RewardedSettings settings)
{
    /// <summary>
    /// The player must already have a row in rewarded_users, because each later step writes into
    /// the object made from it.
    /// </summary>
    public JsonObject Describe(SqliteConnection connection, long playerId)
    {
        // Columns are read by position, so the order in the SELECT must match the indexes here.
        var me = connection.ReadOne(
            row =>
            {
                var user = new JsonObject
                {
                    ["RewardedUserId"] = playerId,
                    ["AppId"] = settings.OwnAppId,
                    ["PlayerId"] = playerId,
                    ["InstallDate"] = row.GetInt64(1),
                    ["Country"] = row.GetString(0),
                    ["ExperimentOverrides"] = JsonNode.Parse(row.GetString(2)),
                };
                if (!row.IsDBNull(3))
                {
                    // Left out if there is none, because games would read an empty value as a time.
                    user["LastCollection"] = row.GetInt64(3);
                }

                return user;
            },
            "SELECT country, joined_on, overrides, exchanged_on FROM rewarded_users WHERE player_id = $player", ("$player", playerId))!;
        AddExperiments(me, playerId);
        AddGrants(me, connection, playerId);
        AddOrders(me, connection, playerId);
        // Reads the install date back from the object just built, which saves a second query. It
        // must stay a long there, or GetValue would throw.
        me["ProgressionState"] = DescribeApps(connection, playerId, me["InstallDate"]!.GetValue<long>());
        return me;
    }

    private void AddExperiments(JsonObject me, long playerId)
    {
        // Draws once per experiment, so that both objects below are built from the same result.
        var draws = settings.Experiments.Keys.ToDictionary(name => name, name => settings.Draw(name, playerId));
        me["Variants"] = new JsonObject(draws.Select(draw => KeyValuePair.Create(draw.Key, (JsonNode?)draw.Value.Variant)));
        me["ExperimentStates"] = new JsonObject(draws.Select(draw => KeyValuePair.Create(draw.Key, (JsonNode?)new JsonObject
        {
            ["AssignedTreatment"] = draw.Value.Variant,
            ["HasAssignedTreatment"] = true,
            ["HashRoll"] = draw.Value.Roll,
        })));
    }

    private static void AddGrants(JsonObject me, SqliteConnection connection, long playerId)
    {
        var grants = connection.ReadAll(
            row => new RewardedGrant(row.GetBoolean(0), row.GetInt32(1), row.GetString(2), row.GetInt64(3), row.GetInt64(4)) { Spent = row.GetInt32(5), Coins = row.GetInt32(6) },
            "SELECT is_money, amount, source, app_id, granted_on, spent, coins FROM rewarded_grants WHERE player_id = $player ORDER BY grant_id", ("$player", playerId));
        // Runs the same steps twice, once for grants that aren't money and once for those that
        // are, with the property names for each.
        foreach (var (isMoney, current, past, earned) in ((bool, string, string, string)[])[
            (false, "SoftCurrency", "SoftCurrencyHistory", "SoftCurrencyLifetimeEarnings"), (true, "USDPennies", "USDPenniesGrantHistory", "USDPenniesLifetimeEarnings")])
        {
            var those = grants.FindAll(grant => grant.IsMoney == isMoney);
            // A grant is in one list at a time. With an amount of 100 and 30 spent, it is listed
            // here with 70; once all 100 are spent, it moves to the history with the full 100.
            me[current] = ToArray(those.Where(grant => grant.Spent < grant.Amount), grant => ToJson(grant, grant.Amount - grant.Spent));
            me[past] = ToArray(those.Where(grant => grant.Spent == grant.Amount), grant => ToJson(grant, grant.Amount));
            // Counts spent grants too, so spending doesn't lower it. The cast makes the sum a
            // long, which the total of many int amounts can't easily overflow.
            me[earned] = those.Sum(grant => (long)grant.Amount);
        }

        // Grants that cost coins are listed here in addition to the lists above, and with their
        // full amount, however much of it is spent.
        me["CashoutHistory"] = ToArray(grants.Where(grant => grant.Coins > 0), grant => new()
        {
            ["CashoutTime"] = grant.On,
            ["SoftCurrencyWithdraw"] = grant.Coins,
            ["USDPenniesGrant"] = grant.Amount,
        });
    }

    private static void AddOrders(JsonObject me, SqliteConnection connection, long playerId)
    {
        var orders = connection.ReadAll(
            row => (Id: row.GetInt64(0), On: row.GetInt64(1), Pennies: row.GetInt32(2), Email: row.GetString(3), SentOn: row.IsDBNull(4) ? (long?)null : row.GetInt64(4)),
            "SELECT order_id, ordered_on, pennies, email, sent_on FROM gift_card_orders WHERE player_id = $player ORDER BY order_id", ("$player", playerId));
        // The time sent decides the list: an order is pending while it is null, and here once it
        // is set. The cashout time is therefore when the order was sent, not when it was made.
        me["GiftcardHistory"] = ToArray(orders.Where(order => order.SentOn is not null), order => new()
        {
            ["CashoutTime"] = order.SentOn,
            ["USDPenniesWithdrawn"] = order.Pennies,
            ["EmailRecipient"] = order.Email,
        });
        me["PendingOrders"] = ToArray(orders.Where(order => order.SentOn is null), order => new()
        {
            ["PendingOrderId"] = order.Id,
            ["CreatedOnTime"] = order.On,
            ["USDPenniesGrant"] = order.Pennies,
            ["EmailRecipient"] = order.Email,
        });
    }

    /// <summary>
    /// Returns the progress in all apps. This game is always included, others only if there is an offer that the player has seen or completed.
    /// </summary>
    private JsonObject DescribeApps(SqliteConnection connection, long playerId, long joinedOn)
    {
        var apps = new JsonObject { [Key(settings.OwnAppId)] = DescribeApp(joinedOn) };
        // The casts with "as" turn a database null into a C# null.
        foreach (var (offer, extendedOn, completedOn, isCollected) in connection.ReadAll(
            row => (settings.Find(row.GetInt64(0)), row[1] as long?, row[2] as long?, row.GetBoolean(3)),
            "SELECT offer_id, extended_on, completed_on, collected_on IS NOT NULL FROM rewarded_offers WHERE player_id = $player", ("$player", playerId)))
        {
            // An offer that the settings don't know has no app or amount to show, so its row is
            // skipped.
            if (offer is null)
            {
                continue;
            }

            // The first offer of an app adds its entry, and later ones extend the same entry.
            if (apps[Key(offer.AppId)] is not JsonObject app)
            {
                apps[Key(offer.AppId)] = app = DescribeApp(null);
            }

            if (extendedOn is not null)
            {
                app["ExtendedOffers"]![Key(offer.OfferId)] = new JsonObject { ["OfferedOn"] = extendedOn };
            }

            // Completing an offer marks its app as installed. This game keeps the date on which
            // the player joined; another app gets the completion time instead. The offer can also
            // stay among the extended ones.
            if (completedOn is not null)
            {
                (app["Installed"], app["InstallDate"]) = (true, offer.AppId == settings.OwnAppId ? joinedOn : completedOn);
                app["CompletedOffers"]![Key(offer.OfferId)] = new JsonObject
                {
                    ["CollectedOn"] = completedOn,
                    ["Ready"] = !isCollected,
                    ["Collected"] = isCollected,
                    ["CollectedAmount"] = isCollected ? offer.GrantAmount : 0,
                };
            }
        }

        return apps;
    }

    /// <summary>
    /// Creates new inner objects on each call, because a JSON node can have only one parent. Null
    /// gives an app that isn't installed, with the date 0.
    /// </summary>
    private static JsonObject DescribeApp(long? installedOn) => new()
    {
        ["Installed"] = installedOn is not null,
        ["InstallDate"] = installedOn ?? 0,
        ["RevenueGenerated"] = 0,
        ["AdjustUserId"] = "",
        ["CompletedOffers"] = new JsonObject(),
        ["ExtendedOffers"] = new JsonObject(),
    };

    /// <summary>
    /// The amount is a parameter because callers pass either what is left of the grant or all of
    /// it.
    /// </summary>
    private static JsonObject ToJson(RewardedGrant grant, int amount) => new()
    {
        ["GrantTime"] = grant.On,
        ["GrantAmount"] = amount,
        ["GrantSource"] = grant.Source,
        ["GrantSourceApp"] = grant.AppId,
    };

    private static JsonArray ToArray<T>(IEnumerable<T> items, Func<T, JsonObject> toJson) => [.. items.Select(toJson)];

    /// <summary>
    /// Entries are both stored and looked up with this text, so it must not vary with the culture
    /// of the server.
    /// </summary>
    private static string Key(long id) => id.ToString(CultureInfo.InvariantCulture);
}
