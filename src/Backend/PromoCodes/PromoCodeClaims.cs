using System.Net;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores which players have used which promotion codes.</summary>
internal sealed class PromoCodeClaims(Database database, TimeProvider time) : IPlayerData
{
    private readonly KeptAttempts _ofHome = new("code", Newcomers.ShareOfHome, TimeSpan.FromHours(1), time);

    /// <summary>Returns true if a player has claimed a code or, if <paramref name="isClaimed"/> is false, has at least reserved it.</summary>
    public bool Has(string code, long playerId, bool isClaimed)
    {
        using var connection = database.Open();
        return Has(connection, code, playerId, isClaimed);
    }

    private static bool Has(SqliteConnection connection, string code, long playerId, bool isClaimed) => connection.ReadNumber(
        "SELECT 1 FROM promo_code_claims WHERE code = $code AND player_id = $player AND is_claimed >= $claimed",
        ("$code", code), ("$player", playerId), ("$claimed", isClaimed)) is not null;

    /// <summary>
    /// Reserves a code for a player who has asked for its contents and may then claim them. Returns false if the maximum number of players has been
    /// reached, not counting those who have never played, or if too many of them are from the same home.
    /// </summary>
    public Task<bool> Reserve(string code, long playerId, int players, IPAddress? sender) => database.Change(connection =>
    {
        // The player already has a reservation, because the game has repeated its request.
        if (Has(connection, code, playerId, isClaimed: false))
        {
            return true;
        }

        long now = time.GetUtcNow().ToUnixTimeSeconds();
        int added = connection.Run(
            $"""
            INSERT INTO promo_code_claims (code, player_id, is_claimed, reserved_on) SELECT $code, $player, 0, $now
            WHERE (SELECT COUNT(*) FROM promo_code_claims claims WHERE code = $code
                AND (player_id IS NULL OR reserved_on = 0 OR {Newcomers.KeepPlace("claims.player_id", "reserved_on")})) < $players
            """,
            [("$code", code), ("$player", playerId), ("$players", players), ("$now", now), .. Newcomers.FindLooks(connection, now)]);
        if (added > 0 && !_ofHome.Take(connection, sender, code))
        {
            connection.Run("DELETE FROM promo_code_claims WHERE code = $code AND player_id = $player", ("$code", code), ("$player", playerId));
            return false;
        }

        return added > 0;
    });

    /// <summary>Marks a code as claimed by a player. Repeated calls change nothing.</summary>
    public Task Add(string code, long playerId) => database.Change(connection => connection.Run(
        "INSERT INTO promo_code_claims (code, player_id, is_claimed) VALUES ($code, $player, 1) ON CONFLICT DO UPDATE SET is_claimed = 1",
        ("$code", code), ("$player", playerId)));

    /// <summary>Keeps the claims without the player, so that they still count towards the maximum.</summary>
    public void Forget(SqliteConnection connection, long playerId) =>
        connection.Run("UPDATE promo_code_claims SET player_id = NULL WHERE player_id = $player", ("$player", playerId));
}
