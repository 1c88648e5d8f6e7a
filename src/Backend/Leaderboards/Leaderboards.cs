using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores each player's latest score on each leaderboard. Of equal scores, the newest is first.</summary>
internal sealed class Leaderboards : IPlayerData
{
    /// <summary>More leaderboards than any player has scores on. Beyond this number, the oldest scores are deleted.</summary>
    private const int MaxPerPlayer = 3000;

    public void Record(SqliteConnection connection, string board, long playerId, long score)
    {
        connection.Run(
            "INSERT OR REPLACE INTO leaderboard_scores (board, player_id, score) VALUES ($board, $player, $score)",
            ("$board", board), ("$player", playerId), ("$score", score));
        connection.Run(
            """
            DELETE FROM leaderboard_scores WHERE player_id = $player AND place_key <=
                (SELECT place_key FROM leaderboard_scores WHERE player_id = $player ORDER BY place_key DESC LIMIT 1 OFFSET $limit)
            """,
            ("$player", playerId), ("$limit", MaxPerPlayer));
    }

    /// <summary>Records a score. If it hasn't changed, it keeps its position among equal ones.</summary>
    public void RecordNew(SqliteConnection connection, string board, long playerId, long score)
    {
        if (connection.ReadNumber("SELECT score FROM leaderboard_scores WHERE board = $board AND player_id = $player", ("$board", board), ("$player", playerId)) != score)
        {
            Record(connection, board, playerId, score);
        }
    }

    public List<LeaderboardPlace> FindTop(SqliteConnection connection, string board, int start, int count) => connection.ReadAll(
        Read, "SELECT player_id, score FROM leaderboard_scores WHERE board = $board ORDER BY score DESC, place_key DESC LIMIT $count OFFSET $start",
        ("$board", board), ("$start", start), ("$count", count));

    /// <summary>Returns the player's entry and those around it, or an empty list if the player has no score.</summary>
    public List<LeaderboardPlace> FindAround(SqliteConnection connection, string board, long playerId, int count)
    {
        var own = connection.ReadOne(
            row => new { Key = row.GetInt64(0), Score = row.GetInt64(1) },
            "SELECT place_key, score FROM leaderboard_scores WHERE board = $board AND player_id = $player", ("$board", board), ("$player", playerId));
        if (own is null)
        {
            return [];
        }

        var before = Find(">", "score, place_key");
        var after = Find("<=", "score DESC, place_key DESC");

        // Near one end of the leaderboard, more entries are taken from the other side.
        int above = Math.Min(before.Count, Math.Max((count - 1) / 2, count - after.Count));
        return [.. before.Take(above).Reverse(), .. after.Take(count - above)];

        List<LeaderboardPlace> Find(string side, string order) => connection.ReadAll(
            Read, $"SELECT player_id, score FROM leaderboard_scores WHERE board = $board AND (score, place_key) {side} ($score, $key) ORDER BY {order} LIMIT $count",
            ("$board", board), ("$score", own.Score), ("$key", own.Key), ("$count", count));
    }

    public void Forget(SqliteConnection connection, long playerId) =>
        connection.Run("DELETE FROM leaderboard_scores WHERE player_id = $player", ("$player", playerId));

    private static LeaderboardPlace Read(SqliteDataReader row) => new(row.GetInt64(0), row.GetInt64(1));
}
