using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores which players follow each other.</summary>
internal sealed class Follows : IPlayerData
{
    public long CountFollowers(SqliteConnection connection, long playerId) =>
        connection.ReadNumber("SELECT COUNT(*) FROM follows WHERE followed_id = $player", ("$player", playerId))!.Value;

    /// <summary>
    /// Returns some followers of a player: first those whom the player follows back, then recent opponents, then those who have played on more than
    /// one day, and then the newest.
    /// </summary>
    public List<long> FindFollowers(SqliteConnection connection, long playerId, IEnumerable<long> opponents, int limit) => connection.ReadAll(
        row => row.GetInt64(0),
        """
        SELECT follower_id FROM follows WHERE followed_id = $player
        ORDER BY EXISTS (SELECT 1 FROM follows answers WHERE answers.follower_id = $player AND answers.followed_id = follows.follower_id) DESC,
            follower_id IN (SELECT value FROM json_each($opponents)) DESC,
            EXISTS (SELECT 1 FROM player_homes homes WHERE homes.player_id = follower_id AND days_played > 1) DESC, follower_id DESC LIMIT $limit
        """,
        ("$opponents", JsonSerializer.Serialize(opponents)), ("$player", playerId), ("$limit", limit));

    public List<long> FindFollowed(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => row.GetInt64(0), "SELECT followed_id FROM follows WHERE follower_id = $player", ("$player", playerId));

    /// <summary>Returns false if the player was already following the other one.</summary>
    public bool Add(SqliteConnection connection, long followerId, long followedId) => connection.Run(
        "INSERT INTO follows VALUES ($follower, $followed) ON CONFLICT DO NOTHING", ("$follower", followerId), ("$followed", followedId)) > 0;

    public void Remove(SqliteConnection connection, long followerId, long followedId) => connection.Run(
        "DELETE FROM follows WHERE follower_id = $follower AND followed_id = $followed", ("$follower", followerId), ("$followed", followedId));

    public void Forget(SqliteConnection connection, long playerId) =>
        connection.Run("DELETE FROM follows WHERE follower_id = $player OR followed_id = $player", ("$player", playerId));
}
