using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Stores which players are connected with another social network, and takes the place of that network: a secret token identifies each user, as for
/// the accounts, and all users are friends.
/// </summary>
internal sealed class NetworkUsers : IPlayerData
{
    /// <summary>Returns the player who is connected with a token, or 0.</summary>
    public long FindPlayer(SqliteConnection connection, string token) =>
        connection.ReadNumber("SELECT player_id FROM network_users WHERE token = $token", ("$token", Tokens.Hash(token))) ?? 0;

    public NetworkUser? Find(SqliteConnection connection, long playerId) => connection.ReadOne(
        row => new NetworkUser(playerId, row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetString(4)),
        "SELECT network_id, first_name, last_name, email, picture_url FROM network_users WHERE player_id = $player", ("$player", playerId));

    /// <summary>Returns other players of the network, if the player is connected with it.</summary>
    /// <param name="known">Players who are returned first, so that others can't displace them.</param>
    public List<long> FindFriends(SqliteConnection connection, long playerId, IEnumerable<long> known, int limit) => connection.ReadAll(
        row => row.GetInt64(0),
        """
        SELECT player_id FROM network_users WHERE player_id <> $player AND EXISTS (SELECT 1 FROM network_users WHERE player_id = $player)
        ORDER BY player_id IN (SELECT value FROM json_each($known)) DESC, player_id DESC LIMIT $limit
        """,
        ("$player", playerId), ("$known", JsonSerializer.Serialize(known)), ("$limit", limit));

    /// <summary>Connects a player with the token's user, instead of any previous player.</summary>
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
