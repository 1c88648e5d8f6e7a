using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores about which other players each player wants to know when they are online.</summary>
internal sealed class PresenceInterests(Database database) : IPlayerData
{
    public List<long> Find(long playerId)
    {
        using var connection = database.Open();
        return connection.ReadAll(row => row.GetInt64(0), "SELECT person_id FROM presence_interests WHERE player_id = $player", ("$player", playerId));
    }

    /// <summary>Adds players whose presence a player wants to know. If there are too many, the oldest are removed.</summary>
    public Task Add(long playerId, IReadOnlyCollection<long> persons, int limit) => database.Change(connection =>
    {
        foreach (long person in persons)
        {
            connection.Run(
                "INSERT OR REPLACE INTO presence_interests (player_id, person_id) VALUES ($player, $person)",
                ("$player", playerId), ("$person", person));
        }

        connection.Run(
            """
            DELETE FROM presence_interests WHERE player_id = $player
                AND interest_id NOT IN (SELECT interest_id FROM presence_interests WHERE player_id = $player ORDER BY interest_id DESC LIMIT $limit)
            """,
            ("$player", playerId), ("$limit", limit));
    });

    public void Forget(SqliteConnection connection, long playerId) => connection.Run(
        "DELETE FROM presence_interests WHERE player_id = $player OR person_id = $player", ("$player", playerId));
}
