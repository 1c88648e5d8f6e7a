using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Keeps which players come from another social network, and stands in for that network: a secret token is its user, as for the
/// accounts, and all of its users know each other.
/// </summary>
internal sealed class NetworkUsers : IPlayerData
{
    /// <summary>Gives the player whom a token connects, or 0.</summary>
    public long FindPlayer(SqliteConnection connection, string token) =>
        connection.ReadNumber("SELECT player_id FROM network_users WHERE token = $token", ("$token", Tokens.Hash(token))) ?? 0;

    public NetworkUser? Find(SqliteConnection connection, long playerId) => connection.ReadOne(
        row => new NetworkUser(playerId, row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetString(4)),
        "SELECT network_id, first_name, last_name, email, picture_url FROM network_users WHERE player_id = $player", ("$player", playerId));

    /// <summary>Gives others of the network, when the player is one of it.</summary>
    /// <param name="known">They come first: nobody pushes them out.</param>
    public List<long> FindFriends(SqliteConnection connection, long playerId, IEnumerable<long> known, int limit) => connection.ReadAll(
        row => row.GetInt64(0),
        """
        SELECT player_id FROM network_users WHERE player_id <> $player AND EXISTS (SELECT 1 FROM network_users WHERE player_id = $player)
        ORDER BY player_id IN (SELECT value FROM json_each($known)) DESC, player_id DESC LIMIT $limit
        """,
        ("$player", playerId), ("$known", JsonSerializer.Serialize(known)), ("$limit", limit));

    /// <summary>Makes the player the one whom the token connects.</summary>
    public void Connect(SqliteConnection connection, string token, NetworkUser user)
    {
        connection.Run("DELETE FROM network_users WHERE token = $token", ("$token", Tokens.Hash(token)));
        connection.Run(
            "INSERT OR REPLACE INTO network_users VALUES ($player, $token, $id, $first, $last, $email, $picture)",
            ("$player", user.PlayerId), ("$token", Tokens.Hash(token)), ("$id", user.NetworkId), ("$first", user.FirstName), ("$last", user.LastName),
            ("$email", user.Email), ("$picture", user.PictureUrl));
    }

    public void Forget(SqliteConnection connection, long playerId) =>
        connection.Run("DELETE FROM network_users WHERE player_id = $player", ("$player", playerId));
}
