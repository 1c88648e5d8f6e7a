using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps the matches, who sits at them, and what the match service knows of each player.</summary>
internal sealed class MatchStore
{
    private const int _maxListed = 100;

    public MatchStore(Database database) => database.Prepare("""
        CREATE TABLE IF NOT EXISTS matches (
            match_id TEXT PRIMARY KEY,
            record BLOB NOT NULL,
            is_ended INTEGER NOT NULL,
            last_move_on INTEGER NOT NULL,
            due_on INTEGER,
            open_seat TEXT,
            open_score INTEGER,
            rematch_of TEXT);
        CREATE INDEX IF NOT EXISTS matches_by_due_time ON matches (due_on) WHERE due_on IS NOT NULL;
        CREATE INDEX IF NOT EXISTS matches_by_open_seat ON matches (open_seat) WHERE open_seat IS NOT NULL;
        CREATE INDEX IF NOT EXISTS matches_by_rematch ON matches (rematch_of) WHERE rematch_of IS NOT NULL;
        CREATE TABLE IF NOT EXISTS match_seats (
            player_id INTEGER NOT NULL,
            match_id TEXT NOT NULL,
            seen_on INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (player_id, match_id)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS match_players (player_id INTEGER PRIMARY KEY, record BLOB NOT NULL, queued_on INTEGER);
        """);

    public MatchRecord? Find(SqliteConnection connection, string matchId) =>
        connection.ReadOne(Read, "SELECT record FROM matches WHERE match_id = $match", ("$match", matchId));

    /// <summary>The matches that a player's lists show: all that run, and the latest that have ended.</summary>
    public List<MatchRecord> FindAll(SqliteConnection connection, long playerId, long endedAfter) => connection.ReadAll(
        Read,
        """
        SELECT record FROM match_seats JOIN matches USING (match_id)
        WHERE player_id = $player AND (NOT is_ended OR last_move_on > $after) ORDER BY is_ended, last_move_on DESC LIMIT $limit
        """,
        ("$player", playerId), ("$after", endedAfter), ("$limit", _maxListed));

    public List<string> FindRunning(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => row.GetString(0), "SELECT match_id FROM match_seats JOIN matches USING (match_id) WHERE player_id = $player AND NOT is_ended", ("$player", playerId));

    /// <summary>Gives matches with a free seat. Those come first whose player has the nearest score.</summary>
    public List<MatchRecord> FindOpenSeats(SqliteConnection connection, string openSeat, long score, long playerId) => connection.ReadAll(
        Read,
        """
        SELECT record FROM matches WHERE open_seat = $seat AND match_id NOT IN (SELECT match_id FROM match_seats WHERE player_id = $player)
        ORDER BY abs(open_score - $score), rowid LIMIT 20
        """,
        ("$seat", openSeat), ("$score", score), ("$player", playerId));

    public MatchRecord? FindRematch(SqliteConnection connection, string matchId) =>
        connection.ReadOne(Read, "SELECT record FROM matches WHERE rematch_of = $match", ("$match", matchId));

    /// <summary>Gives matches in which something is to happen by now without anybody's doing.</summary>
    public List<string> FindDue(SqliteConnection connection, long now, int limit) => connection.ReadAll(
        row => row.GetString(0), "SELECT match_id FROM matches WHERE due_on <= $now ORDER BY due_on LIMIT $limit", ("$now", now), ("$limit", limit));

    /// <param name="connection">The change that it belongs to.</param>
    /// <param name="match">Whatever else it says, who sits there only grows.</param>
    /// <param name="dueOn">When something happens by itself.</param>
    /// <param name="openSeat">The kind of match, while a seat is free.</param>
    /// <param name="openScore">The score of the player who waits.</param>
    public void Save(SqliteConnection connection, MatchRecord match, long? dueOn, string? openSeat = null, long openScore = 0)
    {
        connection.Run(
            """
            INSERT INTO matches VALUES ($match, $record, $ended, $moved, $due, $seat, $score, $rematch) ON CONFLICT (match_id) DO UPDATE SET
                record = $record, is_ended = $ended, last_move_on = $moved, due_on = $due, open_seat = $seat, open_score = $score
            """,
            ("$match", match.MatchId), ("$record", match.ToByteArray()), ("$ended", match.IsEnded), ("$moved", match.LastMoveOn), ("$due", dueOn),
            ("$seat", openSeat), ("$score", openScore), ("$rematch", match.RematchOf.Length > 0 ? match.RematchOf : null));
    }

    public void Seat(SqliteConnection connection, string matchId, long playerId) => connection.Run(
        "INSERT INTO match_seats (player_id, match_id) VALUES ($player, $match) ON CONFLICT DO NOTHING", ("$player", playerId), ("$match", matchId));

    /// <summary>Takes the ended matches off a player's lists.</summary>
    public void LeaveEnded(SqliteConnection connection, long playerId) => connection.Run(
        "DELETE FROM match_seats WHERE player_id = $player AND match_id IN (SELECT match_id FROM matches WHERE is_ended)", ("$player", playerId));

    public MatchPlayer FindPlayer(SqliteConnection connection, long playerId) => connection.ReadOne(
        row => MatchPlayer.Parser.ParseFrom((byte[])row[0]), "SELECT record FROM match_players WHERE player_id = $player", ("$player", playerId)) ?? new();

    public void SavePlayer(SqliteConnection connection, long playerId, MatchPlayer player) => connection.Run(
        "INSERT INTO match_players (player_id, record) VALUES ($player, $record) ON CONFLICT (player_id) DO UPDATE SET record = $record",
        ("$player", playerId), ("$record", player.ToByteArray()));

    /// <summary>Lets quiet invitations find the player from a time on; null ends that.</summary>
    public void Queue(SqliteConnection connection, long playerId, long? from) =>
        connection.Run("UPDATE match_players SET queued_on = $from WHERE player_id = $player", ("$player", playerId), ("$from", from));

    /// <summary>Gives players who wait for an invitation, those who wait longest first.</summary>
    public List<long> FindQueued(SqliteConnection connection, long now, int limit) => connection.ReadAll(
        row => row.GetInt64(0), "SELECT player_id FROM match_players WHERE queued_on <= $now ORDER BY queued_on LIMIT $limit", ("$now", now), ("$limit", limit));

    /// <summary>Notes which changes the player's game knows of.</summary>
    public void See(SqliteConnection connection, long playerId, IEnumerable<MatchRecord> matches)
    {
        foreach (var match in matches)
        {
            connection.Run(
                "UPDATE match_seats SET seen_on = MAX(seen_on, $moved) WHERE player_id = $player AND match_id = $match",
                ("$player", playerId), ("$match", match.MatchId), ("$moved", match.LastMoveOn));
        }
    }

    /// <summary>Gives the matches in which something happened that the player's game has not asked for yet.</summary>
    public List<string> FindUnseen(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => row.GetString(0), "SELECT match_id FROM match_seats JOIN matches USING (match_id) WHERE player_id = $player AND last_move_on > seen_on",
        ("$player", playerId));

    public void Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("DELETE FROM match_seats WHERE player_id = $player", ("$player", playerId));
        connection.Run("DELETE FROM match_players WHERE player_id = $player", ("$player", playerId));
    }

    /// <summary>Deletes matches that no list shows any more.</summary>
    public void Clear(SqliteConnection connection, long endedBefore)
    {
        connection.Run("DELETE FROM matches WHERE is_ended AND last_move_on < $before", ("$before", endedBefore));
        connection.Run("DELETE FROM match_seats WHERE match_id NOT IN (SELECT match_id FROM matches)");
    }

    private static MatchRecord Read(SqliteDataReader row) => MatchRecord.Parser.ParseFrom((byte[])row[0]);
}
