using System.Runtime.InteropServices;
using System.Text.Json;
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores matches, their players, and the match service's data about each player.</summary>
internal sealed class MatchStore(Blobs blobs, ChatHistory history)
{
    private const int MaxListed = 100;

    /// <summary>
    /// The maximum total size of the records in a player's match list, enough for a hundred long ones. In matches with bots, the size only depends on
    /// the player's own game.
    /// </summary>
    private const int MaxListedBytes = 2 << 20;
    private const int ClearedAtOnce = 100;
    private const int SecondsBetweenSearches = 86_400;
    private const string DeleteSeat = "DELETE FROM match_seats WHERE player_id = $player AND match_id = $match";

    /// <summary>
    /// Finished matches before this time have already been checked. Those that still exist are waiting for a player, and are checked again once a
    /// day.
    /// </summary>
    private long _clearedUntil;
    private long _beganOn;

    public MatchRecord? Find(SqliteConnection connection, string matchId) =>
        connection.ReadOne(Read(connection), "SELECT record FROM match_records WHERE match_id = $match", ("$match", matchId));

    /// <summary>
    /// Returns the matches for a player's list: all running ones, those whose result the player's game hasn't counted, and the latest others. A match
    /// that another player is still opening isn't included.
    /// </summary>
    public List<ListedMatch> FindAll(SqliteConnection connection, long playerId, long endedAfter)
    {
        long room = MaxListedBytes;
        return [.. connection.ReadAll(
            row => (room -= Measure(row, 7) + Measure(row, 8)) < 0 ? null : new ListedMatch(
                row.GetString(0), row.GetBoolean(1), row.GetBoolean(2), row.GetInt64(3), row.GetBoolean(4), row.GetString(5), (byte[])row[6], (byte[])row[7], (byte[])row[8]),
            """
            SELECT match_id, is_ended, is_counted, last_move_on, last_move_on > seen_on AND changed_by <> $player, players, view, state, bot_state
            FROM match_seats JOIN match_records USING (match_id)
            WHERE player_id = $player AND (NOT is_ended OR NOT is_counted OR last_move_on > $after) AND (opener_id IS NULL OR opener_id = $player) ORDER BY is_ended, is_counted, last_move_on DESC LIMIT $limit
            """,
            ("$player", playerId), ("$after", endedAfter), ("$limit", MaxListed)).OfType<ListedMatch>()];

        static long Measure(SqliteDataReader row, int column) => row.GetBytes(column, 0, null, 0, 0);
    }

    /// <summary>Returns the latest matches of a player, only with their ids and players.</summary>
    public List<(string Id, List<long> Players)> FindSeats(SqliteConnection connection, long playerId) => connection.ReadAll(
        ReadPlayers,
        "SELECT match_id, players FROM match_seats JOIN match_records USING (match_id) WHERE player_id = $player ORDER BY last_move_on DESC LIMIT $limit",
        ("$player", playerId), ("$limit", MaxListed));

    /// <param name="withUnopened">
    /// True to include matches that another player has created but not opened yet. Other players can't see or leave them.
    /// </param>
    public List<string> FindRunning(SqliteConnection connection, long playerId, bool withUnopened = false) => connection.ReadAll(
        row => row.GetString(0),
        """
        SELECT match_id FROM match_seats JOIN match_records USING (match_id)
        WHERE player_id = $player AND NOT is_ended AND ($all OR opener_id IS NULL OR opener_id = $player)
        """,
        ("$player", playerId), ("$all", withUnopened));

    /// <summary>Counts the running matches of a player. Challenges from others that the player hasn't answered are counted separately.</summary>
    public (int Wanted, int Unanswered) CountRunning(SqliteConnection connection, long playerId)
    {
        var running = connection.ReadAll(
            row => MatchRecord.Parser.ParseFrom((byte[])row[0]),
            """
            SELECT record FROM match_seats JOIN match_records USING (match_id)
            WHERE player_id = $player AND NOT is_ended AND (opener_id IS NULL OR opener_id = $player)
            """,
            ("$player", playerId));
        int unanswered = running.Count(match => match.IsUnanswered(playerId));
        return (running.Count - unanswered, unanswered);
    }

    /// <summary>Counts the running matches between two players.</summary>
    public long CountRunning(SqliteConnection connection, long playerId, long otherId) => connection.ReadNumber(
        """
        SELECT COUNT(*) FROM match_seats mine JOIN match_seats theirs USING (match_id) JOIN match_records USING (match_id)
        WHERE mine.player_id = $player AND theirs.player_id = $other AND NOT is_ended
        """,
        ("$player", playerId), ("$other", otherId))!.Value;

    public List<string> FindRunning(SqliteConnection connection) =>
        connection.ReadAll(row => row.GetString(0), "SELECT match_id FROM match_records WHERE NOT is_ended");

    /// <summary>Returns the matches of other players who are waiting for an opponent, longest wait first.</summary>
    /// <param name="since">Players who haven't played yet are only included if they have started to wait after this time.</param>
    public List<(string MatchId, long PlayerId, Home Home, bool HasPlayed, long MovedOn)> FindOpenSeats(SqliteConnection connection, string openSeat, long playerId, long since) =>
        connection.ReadAll(
            row => (row.GetString(0), row.GetInt64(1), new Home(row.GetString(2), row.GetString(3)), row.GetBoolean(4), row.GetInt64(5)),
            """
            SELECT match_id, CAST(players AS INTEGER) AS host, COALESCE(NULLIF(home, ''), players), COALESCE(network, ''), has_turn = 1, last_move_on
            FROM match_records LEFT JOIN player_homes homes ON homes.player_id = CAST(players AS INTEGER)
            WHERE open_seat = $seat AND (has_turn = 1 OR last_move_on >= $since) AND host <> $player ORDER BY match_records.rowid
            """,
            ("$seat", openSeat), ("$player", playerId), ("$since", since));

    /// <summary>Returns the running rematch of a match, or null. After the rematch is over, the players can start another one.</summary>
    public MatchRecord? FindRematch(SqliteConnection connection, string matchId) =>
        connection.ReadOne(Read(connection), "SELECT record FROM match_records WHERE rematch_of = $match AND NOT is_ended", ("$match", matchId));

    /// <summary>Returns matches in which something automatic is due.</summary>
    public List<string> FindDue(SqliteConnection connection, long now, int limit) => connection.ReadAll(
        row => row.GetString(0), "SELECT match_id FROM match_records WHERE due_on <= $now ORDER BY due_on LIMIT $limit", ("$now", now), ("$limit", limit));

    /// <param name="match">The match. Its players are only ever added, never removed.</param>
    /// <param name="dueOn">When something automatic is next due, or null.</param>
    /// <param name="openSeat">The kind of match while it is waiting for an opponent, otherwise null.</param>
    public void Save(SqliteConnection connection, MatchRecord match, long? dueOn, string? openSeat = null)
    {
        connection.Run(
            """
            INSERT INTO match_records VALUES ($match, $ended, $moved, $due, $seat, $score, $rematch, $opener, $players, $record, $view, $state, $bot, $changer)
            ON CONFLICT (match_id) DO UPDATE SET is_ended = $ended, last_move_on = $moved, due_on = $due, open_seat = $seat, has_turn = $score,
                opener_id = $opener, players = $players, record = $record, view = $view, state = $state, bot_state = $bot, changed_by = $changer
            """,
            ("$match", match.MatchId), ("$ended", match.IsEnded), ("$moved", match.LastMoveOn), ("$due", dueOn), ("$seat", openSeat), ("$score", Math.Min(match.TurnCount, 1)),
            ("$rematch", match.RematchOf.Length > 0 ? match.RematchOf : null), ("$opener", match.Status == MatchRecord.Init ? match.ActivePlayer : null),
            ("$players", string.Join(',', match.Players)), ("$record", match.ToByteArray()), ("$view", ToArray(match.View)),
            ("$state", ToArray(match.State)), ("$bot", ToArray(match.BotState)), ("$changer", match.ChangedBy));
    }

    public void Seat(SqliteConnection connection, string matchId, long playerId) => connection.Run(
        "INSERT INTO match_seats (player_id, match_id) VALUES ($player, $match) ON CONFLICT DO NOTHING", ("$player", playerId), ("$match", matchId));

    /// <summary>Removes matches from a player's list, if they are over.</summary>
    public void LeaveEnded(SqliteConnection connection, long playerId, IEnumerable<string> matchIds) => Leave(connection, playerId, connection.ReadAll(
        ReadPlayers,
        """
        SELECT match_id, players FROM match_seats JOIN match_records USING (match_id)
        WHERE player_id = $player AND is_ended AND match_id IN (SELECT value FROM json_each($matches))
        """,
        ("$player", playerId), ("$matches", JsonSerializer.Serialize(matchIds.Take(MaxListed)))));

    /// <summary>
    /// Removes finished matches that no longer fit into a player's list. So nobody can fill the disk by starting and giving up matches.
    /// </summary>
    public void LeaveOldest(SqliteConnection connection, long playerId)
    {
        const string Bytes = "SUM(length(record) + length(state) + length(bot_state))";
        if (connection.ReadNumber(
            $"SELECT COUNT(*) > $limit * 3 / 2 OR {Bytes} > $bytes * 3 / 2 FROM match_seats JOIN match_records USING (match_id) WHERE player_id = $player",
            ("$player", playerId), ("$limit", MaxListed), ("$bytes", MaxListedBytes)) > 0)
        {
            Leave(connection, playerId, connection.ReadAll(
                ReadPlayers,
                $"""
                SELECT match_id, players FROM (
                    SELECT match_id, players, ROW_NUMBER() OVER latest AS place, {Bytes} OVER latest AS bytes FROM match_seats JOIN match_records USING (match_id)
                    WHERE player_id = $player AND is_ended WINDOW latest AS (ORDER BY is_counted, last_move_on DESC, match_id))
                WHERE place > $limit OR bytes > $bytes
                """,
                ("$player", playerId), ("$limit", MaxListed), ("$bytes", MaxListedBytes)));
        }
    }

    /// <summary>Stores that the player's game has counted the results of these matches.</summary>
    public void CountEnds(SqliteConnection connection, long playerId, IEnumerable<string> matchIds)
    {
        foreach (string matchId in matchIds.Take(MaxListed))
        {
            connection.Run(
                """
                UPDATE match_seats SET is_counted = 1 WHERE player_id = $player AND match_id = $match
                    AND match_id IN (SELECT match_id FROM match_records WHERE match_id = $match AND is_ended)
                """,
                ("$player", playerId), ("$match", matchId));
        }
    }

    /// <summary>Removes matches from a player's list, and deletes those that no other player has in their list.</summary>
    private void Leave(SqliteConnection connection, long playerId, List<(string Id, List<long> Players)> matches)
    {
        foreach (var match in matches)
        {
            connection.Run(DeleteSeat, ("$player", playerId), ("$match", match.Id));
            if (!match.Players.Exists(player => connection.ReadNumber(
                "SELECT 1 FROM match_seats WHERE player_id = $player AND match_id = $match", ("$player", player), ("$match", match.Id)) is not null))
            {
                Delete(connection, match);
            }
        }
    }

    public MatchPlayer FindPlayer(SqliteConnection connection, long playerId) => connection.ReadOne(
        row => MatchPlayer.Parser.ParseFrom((byte[])row[0]), "SELECT record FROM match_players WHERE player_id = $player", ("$player", playerId)) ?? new();

    /// <summary>Returns the players who have blocked the given one.</summary>
    public HashSet<long> FindBlockers(SqliteConnection connection, long playerId, IEnumerable<long> others) => [.. connection.ReadAll(
        row => (Id: row.GetInt64(0), Player: MatchPlayer.Parser.ParseFrom((byte[])row[1])),
        "SELECT player_id, record FROM match_players WHERE player_id IN (SELECT value FROM json_each($others))", ("$others", JsonSerializer.Serialize(others)))
        .Where(other => other.Player.Blocked.Contains(playerId)).Select(other => other.Id)];

    public void SavePlayer(SqliteConnection connection, long playerId, MatchPlayer player) => connection.Run(
        "INSERT INTO match_players (player_id, record) VALUES ($player, $record) ON CONFLICT (player_id) DO UPDATE SET record = $record",
        ("$player", playerId), ("$record", player.ToByteArray()));

    /// <summary>Adds the player to the queue for quiet invitations from the given time on; null removes the player.</summary>
    public void Queue(SqliteConnection connection, long playerId, long? from) =>
        connection.Run("UPDATE match_players SET queued_on = $from WHERE player_id = $player", ("$player", playerId), ("$from", from));

    /// <summary>Returns players who are waiting for an invitation, longest wait first.</summary>
    public List<long> FindQueued(SqliteConnection connection, long now, int limit) => connection.ReadAll(
        row => row.GetInt64(0), "SELECT player_id FROM match_players WHERE queued_on <= $now ORDER BY queued_on LIMIT $limit", ("$now", now), ("$limit", limit));

    /// <summary>Stores which changes the player's game knows.</summary>
    public void See(SqliteConnection connection, long playerId, params IEnumerable<(string MatchId, long LastMoveOn)> seen)
    {
        foreach (var (matchId, lastMoveOn) in seen)
        {
            connection.Run(
                "UPDATE match_seats SET seen_on = MAX(seen_on, $moved) WHERE player_id = $player AND match_id = $match",
                ("$player", playerId), ("$match", matchId), ("$moved", lastMoveOn));
        }
    }

    /// <summary>Returns the matches with changes that the player's game hasn't requested yet.</summary>
    public List<string> FindUnseen(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => row.GetString(0), "SELECT match_id FROM match_seats JOIN match_records USING (match_id) WHERE player_id = $player AND last_move_on > seen_on AND changed_by <> $player",
        ("$player", playerId));

    public void Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("DELETE FROM match_seats WHERE player_id = $player", ("$player", playerId));
        connection.Run("DELETE FROM match_players WHERE player_id = $player", ("$player", playerId));
    }

    /// <summary>Stores that the services are running, and returns when this was last stored.</summary>
    public long? Beat(SqliteConnection connection, long now)
    {
        long? last = FindLastBeat(connection);
        connection.Run("INSERT OR REPLACE INTO match_clock VALUES (1, $now)", ("$now", now));
        return last;
    }

    public long? FindLastBeat(SqliteConnection connection) => connection.ReadNumber("SELECT last_beat_on FROM match_clock WHERE id = 1");

    /// <summary>Stores that the clock is right, because it hasn't been changed for some minutes.</summary>
    public void NoteSureTime(SqliteConnection connection, long now) =>
        connection.Run("INSERT OR REPLACE INTO match_clock VALUES (2, $now); DELETE FROM match_clock WHERE id IN (3, 4)", ("$now", now));

    /// <summary>Returns the last time at which the clock was known to be right, or null if there is none.</summary>
    public long? FindSureTime(SqliteConnection connection) => connection.ReadNumber("SELECT last_beat_on FROM match_clock WHERE id = 2");

    /// <summary>Stores for how many seconds in total the date has been in doubt.</summary>
    public void NoteDoubt(SqliteConnection connection, long now, long seconds) =>
        connection.Run("INSERT OR REPLACE INTO match_clock VALUES (3, $now), (4, $seconds)", ("$now", now), ("$seconds", seconds));

    /// <summary>
    /// Returns the last time at which the date was in doubt, and for how many seconds it had been. Both are 0 if the date is certain.
    /// </summary>
    public (long On, long Seconds) FindDoubt(SqliteConnection connection) =>
        (connection.ReadNumber("SELECT last_beat_on FROM match_clock WHERE id = 3") ?? 0, connection.ReadNumber("SELECT last_beat_on FROM match_clock WHERE id = 4") ?? 0);

    /// <summary>
    /// Deletes some finished matches that no list contains any more, with their files. If a player's game hasn't counted the result, the match is
    /// kept, because stakes and winnings still have to be paid. Returns true if there may be more.
    /// </summary>
    public bool Clear(SqliteConnection connection, long endedBefore)
    {
        if (Math.Abs(endedBefore - _beganOn) >= SecondsBetweenSearches)
        {
            (_beganOn, _clearedUntil) = (endedBefore, 0);
        }

        var old = connection.ReadAll(
            ReadPlayers,
            """
            SELECT match_id, players FROM match_records WHERE is_ended AND last_move_on >= $from AND last_move_on < $before AND NOT EXISTS (
                SELECT 1 FROM json_each('[' || players || ']') player JOIN match_seats seats ON seats.player_id = player.value AND seats.match_id = match_records.match_id
                WHERE NOT is_counted)
            ORDER BY last_move_on LIMIT $count
            """,
            ("$from", _clearedUntil), ("$before", endedBefore), ("$count", ClearedAtOnce));
        old.ForEach(match => Delete(connection, match));
        if (old.Count < ClearedAtOnce)
        {
            _clearedUntil = endedBefore;
        }

        return old.Count == ClearedAtOnce;
    }

    private void Delete(SqliteConnection connection, (string Id, List<long> Players) match)
    {
        blobs.Delete(connection, TablePasses.FileOf(match.Id, match.Players[0]));
        history.Clear(connection, TablePasses.RoomOf(match.Id));
        match.Players.ForEach(player => connection.Run(DeleteSeat, ("$player", player), ("$match", match.Id)));
        connection.Run("DELETE FROM match_records WHERE match_id = $match", ("$match", match.Id));
    }

    private static (string Id, List<long> Players) ReadPlayers(SqliteDataReader row) => (row.GetString(0), [.. row.GetString(1).Split(',').Select(long.Parse)]);

    /// <summary>Returns the underlying array without copying if the memory covers all of it.</summary>
    private static byte[] ToArray(ReadOnlyMemory<byte> memory) =>
        MemoryMarshal.TryGetArray(memory, out var part) && part.Array is { } array && array.Length == memory.Length ? array : memory.ToArray();

    private static Func<SqliteDataReader, MatchRecord> Read(SqliteConnection connection) => row =>
    {
        var match = MatchRecord.Parser.ParseFrom((byte[])row[0]);
        match.ReadText = column => connection.ReadOne(
            text => (byte[])text[0], $"SELECT {column} FROM match_records WHERE match_id = $match", ("$match", match.MatchId)) ?? [];
        return match;
    };
}
