/*
 * Keeps each player's rewarded play in four tables: membership, offers, grants and gift card
 * orders. An offer moves from seen to completed to collected, and a grant is written only by the
 * call that makes the step to collected, so repeated requests don't pay twice. Grants hold coins
 * or cents together with the part already spent, so a balance is the sum of what is left in them.
 * Exchange spends coin grants to create a money grant, and Withdraw spends the money grants to
 * create an order. Many methods read and then write on the caller's connection, so the caller must
 * run each of them as one unit.
 */
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores the players' progress and earnings in rewarded play: coins are exchanged for money, and money for gift cards.</summary>
internal sealed class RewardedUsers(RewardedSettings settings) : IPlayerData
{
    /// <summary>
    /// Joining again updates only the country, so the first joining date and the other columns of
    /// the row stay.
    /// </summary>
    public void Join(SqliteConnection connection, long playerId, string country, long now) => connection.Run(
        "INSERT INTO rewarded_users (player_id, country, joined_on) VALUES ($player, $country, $now) ON CONFLICT DO UPDATE SET country = $country",
        ("$player", playerId), ("$country", country), ("$now", now));

    /// <summary>
    /// The row that Join creates is what makes someone a participant.
    /// </summary>
    public bool Has(SqliteConnection connection, long playerId) =>
        connection.ReadNumber("SELECT 1 FROM rewarded_users WHERE player_id = $player", ("$player", playerId)) is not null;

    /// <summary>Stores that the player has seen an offer. Its time starts when it is first seen.</summary>
    public void Extend(SqliteConnection connection, long playerId, RewardedOffer offer, long now) => connection.Run(
        """
        INSERT INTO rewarded_offers (player_id, offer_id, extended_on) VALUES ($player, $offer, $now)
        ON CONFLICT DO UPDATE SET extended_on = COALESCE(extended_on, $now)
        """,
        ("$player", playerId), ("$offer", offer.OfferId), ("$now", now));

    /// <summary>Returns true if the player has the experiment variants that an offer requires.</summary>
    public bool HasVariants(SqliteConnection connection, long playerId, RewardedOffer offer)
    {
        // The player must have joined, because the overrides are read from their row.
        var forced = JsonSerializer.Deserialize<Dictionary<string, int>>(
            connection.ReadOne(row => row.GetString(0), "SELECT overrides FROM rewarded_users WHERE player_id = $player", ("$player", playerId))!)!;
        // An override takes precedence over the player's fixed draw. An offer that requires no
        // variants suits everyone.
        return offer.Variants.All(wanted => wanted.Variant == (forced.TryGetValue(wanted.Experiment, out int variant) ? variant : settings.Draw(wanted.Experiment, playerId).Variant));
    }

    /// <summary>
    /// Returns true once the offer's time has run out: seen at 1000 with a duration of 3600, it is
    /// over from 4600 on. An offer that was not yet seen or is already completed yields null, and
    /// comparing null gives false, so it doesn't count as over. Callers can pass an earlier time to
    /// allow some delay.
    /// </summary>
    public bool IsOver(SqliteConnection connection, long playerId, RewardedOffer offer, long now) =>
        connection.ReadNumber(
            "SELECT extended_on FROM rewarded_offers WHERE player_id = $player AND offer_id = $offer AND completed_on IS NULL",
            ("$player", playerId), ("$offer", offer.OfferId)) + offer.DurationSeconds <= now;

    /// <summary>
    /// Marks an offer as completed, only once. Offers of this game are paid immediately in money; the coins of other apps' offers must be collected
    /// by the player.
    /// </summary>
    public void Complete(SqliteConnection connection, long playerId, RewardedOffer offer, long now)
    {
        // Inserts a row if the offer was never marked as seen. If it is already completed, the
        // WHERE prevents the update and the count is 0, so nothing is paid below.
        int changed = connection.Run(
            """
            INSERT INTO rewarded_offers (player_id, offer_id, completed_on) VALUES ($player, $offer, $now)
            ON CONFLICT DO UPDATE SET completed_on = $now WHERE completed_on IS NULL
            """,
            ("$player", playerId), ("$offer", offer.OfferId), ("$now", now));
        if (changed > 0 && offer.AppId == settings.OwnAppId)
        {
            // Must follow the completion, because only completed offers can be marked as
            // collected. A later Collect then finds the mark and grants no coins on top of the
            // money.
            MarkCollected(connection, playerId, offer, now);
            // The division drops a remainder: at 100 coins per cent, 250 coins pay 2 cents.
            Grant(connection, playerId, new(true, offer.GrantAmount / settings.CoinsPerPenny, Source(offer), offer.AppId, now));
        }
    }

    /// <summary>Grants the coins of a completed offer, only once. Returns true if the player has received them, now or earlier.</summary>
    public bool Collect(SqliteConnection connection, long playerId, RewardedOffer offer, long now)
    {
        if (MarkCollected(connection, playerId, offer, now))
        {
            Grant(connection, playerId, new(false, offer.GrantAmount, Source(offer), offer.AppId, now));
        }

        // Read separately from the marking, so that a repeated request also succeeds. It is false
        // only if the offer isn't completed.
        return connection.ReadNumber(
            "SELECT 1 FROM rewarded_offers WHERE player_id = $player AND offer_id = $offer AND collected_on IS NOT NULL",
            ("$player", playerId), ("$offer", offer.OfferId)) is not null;
    }

    /// <summary>Exchanges the player's coins for money, in whole cents. Returns the cents, or null if the last exchange was too recent.</summary>
    public int? Exchange(SqliteConnection connection, long playerId, long now)
    {
        // Without an earlier exchange the sum is null, the comparison is false and the exchange
        // goes ahead.
        if (connection.ReadNumber("SELECT exchanged_on FROM rewarded_users WHERE player_id = $player", ("$player", playerId)) + settings.RedeemRateSeconds > now)
        {
            return null;
        }

        var coins = connection.ReadAll(
            row => (Id: row.GetInt64(0), Left: row.GetInt64(1)),
            "SELECT grant_id, amount - spent FROM rewarded_grants WHERE player_id = $player AND NOT is_money AND spent < amount ORDER BY grant_id", ("$player", playerId));
        // Only whole cents are exchanged. With 100 coins per cent and grants of 150 and 90 coins
        // left, 240 coins give 2 cents at a price of 200. The loop takes 150 from the first grant
        // and 50 from the second, where 40 coins remain for next time.
        int pennies = (int)(coins.Sum(grant => grant.Left) / settings.CoinsPerPenny);
        long price = (long)pennies * settings.CoinsPerPenny;
        foreach (var (id, left) in coins)
        {
            long part = Math.Min(left, price);
            price -= part;
            connection.Run("UPDATE rewarded_grants SET spent = spent + $part WHERE grant_id = $id", ("$part", part), ("$id", id));
        }

        // With too few coins for a cent, nothing is spent and the waiting time doesn't start. The
        // result is then 0, which callers distinguish from null.
        if (pennies > 0)
        {
            Grant(connection, playerId, new(true, pennies, "Coins", settings.OwnAppId, now) { Coins = pennies * settings.CoinsPerPenny });
            connection.Run("UPDATE rewarded_users SET exchanged_on = $now WHERE player_id = $player", ("$now", now), ("$player", playerId));
        }

        return pennies;
    }

    /// <summary>Creates an order for the player's complete balance. Returns null if the balance is too low.</summary>
    public GiftCardOrder? Withdraw(SqliteConnection connection, long playerId, GiftCardOrder order, int minimum, long now)
    {
        int pennies = (int)connection.ReadNumber(
            "SELECT COALESCE(SUM(amount - spent), 0) FROM rewarded_grants WHERE player_id = $player AND is_money", ("$player", playerId))!.Value;
        // At least one cent is needed even if the minimum is 0, so no empty order is created.
        if (pennies < Math.Max(minimum, 1))
        {
            return null;
        }

        // Uses up the same grants that were just summed, so the balance is 0 before the order is
        // passed on.
        connection.Run("UPDATE rewarded_grants SET spent = amount WHERE player_id = $player AND is_money", ("$player", playerId));
        long id = connection.ReadNumber(
            """
            INSERT INTO gift_card_orders (player_id, ordered_on, pennies, email, full_name, campaign_id, product_id)
            VALUES ($player, $now, $pennies, $email, $name, $campaign, $product) RETURNING order_id
            """,
            ("$player", playerId), ("$now", now), ("$pennies", pennies), ("$email", order.Email), ("$name", order.FullName), ("$campaign", order.CampaignId),
            ("$product", order.ProductId))!.Value;
        return order with { OrderId = id, Pennies = pennies };
    }

    /// <summary>
    /// An order is pending as long as it has no sending time.
    /// </summary>
    public bool IsSent(SqliteConnection connection, long orderId) =>
        connection.ReadNumber("SELECT sent_on FROM gift_card_orders WHERE order_id = $order", ("$order", orderId)) is not null;

    public void MarkSent(SqliteConnection connection, long orderId, long now) =>
        connection.Run("UPDATE gift_card_orders SET sent_on = $now WHERE order_id = $order", ("$now", now), ("$order", orderId));

    /// <summary>
    /// Replaces all earlier overrides. Experiments missing from the new ones go back to the
    /// player's draw.
    /// </summary>
    public void SetOverrides(SqliteConnection connection, long playerId, Dictionary<string, int> variants) => connection.Run(
        "UPDATE rewarded_users SET overrides = $overrides WHERE player_id = $player", ("$overrides", JsonSerializer.Serialize(variants)), ("$player", playerId));

    /// <summary>
    /// A new table with data of players must be added to this list, or its rows would remain.
    /// </summary>
    public void Forget(SqliteConnection connection, long playerId)
    {
        foreach (string table in (ReadOnlySpan<string>)["rewarded_users", "rewarded_offers", "rewarded_grants", "gift_card_orders"])
        {
            connection.Run($"DELETE FROM {table} WHERE player_id = $player", ("$player", playerId));
        }
    }

    private static string Source(RewardedOffer offer) => $"Offer {offer.OfferId}";

    /// <summary>
    /// Returns true only for the call that sets the mark, which is the one that may grant
    /// something.
    /// </summary>
    private static bool MarkCollected(SqliteConnection connection, long playerId, RewardedOffer offer, long now) => connection.Run(
        "UPDATE rewarded_offers SET collected_on = $now WHERE player_id = $player AND offer_id = $offer AND completed_on IS NOT NULL AND collected_on IS NULL",
        ("$now", now), ("$player", playerId), ("$offer", offer.OfferId)) > 0;

    private static void Grant(SqliteConnection connection, long playerId, RewardedGrant grant)
    {
        // An offer worth less than a cent can lead to an amount of 0, which leaves no row.
        if (grant.Amount > 0)
        {
            connection.Run(
                "INSERT INTO rewarded_grants (player_id, is_money, amount, source, app_id, granted_on, coins) VALUES ($player, $money, $amount, $source, $app, $now, $coins)",
                ("$player", playerId), ("$money", grant.IsMoney), ("$amount", grant.Amount), ("$source", grant.Source), ("$app", grant.AppId), ("$now", grant.On),
                ("$coins", grant.Coins));
        }
    }
}
