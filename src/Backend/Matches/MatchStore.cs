using System.Runtime.InteropServices;
using System.Text.Json;
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps the matches, who sits at them, and what the match service knows of each player.</summary>
internal sealed class MatchStore(Blobs blobs, ChatHistory history)
{
    private const int MaxListed = 100;

    /// <summary>What the records of a player's matches take together: a hundred long ones. Matches with bots are recorded by the player's game alone.</summary>
    private const int MaxListedBytes = 2 << 20;
    private const int ClearedAtOnce = 100;
    private const int SecondsBetweenSearches = 86_400;
    private const string DeleteSeat = "DELETE FROM match_seats WHERE player_id = $player AND match_id = $match";

    /// <summary>Matches that ended before this time, and are still there, wait for a player: they are looked through once a day.</summary>
    private long _clearedUntil;
    private long _beganOn;

    public MatchRecord? Find(SqliteConnection connection, string matchId) =>
        connection.ReadOne(Read(connection), "SELECT record FROM match_records WHERE match_id = $match", ("$match", matchId));

    /// <summary>
    /// The matches that a player's lists show: all that run, those whose end the player's game has not counted, and the latest others. Of one
    /// that is still being opened nobody else needs to know.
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

    /// <summary>The latest matches of a player's lists, with those who sit there and nothing else.</summary>
    public List<(string Id, List<long> Players)> FindSeats(SqliteConnection connection, long playerId) => connection.ReadAll(
        ReadPlayers,
        "SELECT match_id, players FROM match_seats JOIN match_records USING (match_id) WHERE player_id = $player ORDER BY last_move_on DESC LIMIT $limit",
        ("$player", playerId), ("$limit", MaxListed));

    /// <param name="withUnopened">Also those that another player has begun and not opened yet: nobody can see or leave them.</param>
    public List<string> FindRunning(SqliteConnection connection, long playerId, bool withUnopened = false) => connection.ReadAll(
        row => row.GetString(0),
        """
        SELECT match_id FROM match_seats JOIN match_records USING (match_id)
        WHERE player_id = $player AND NOT is_ended AND ($all OR opener_id IS NULL OR opener_id = $player)
        """,
        ("$player", playerId), ("$all", withUnopened));

    /// <summary>
    /// Counts the matches that run: those that the player wanted or has answered, and those to which others have challenged them without
    /// an answer yet.
    /// </summary>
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

    /// <summary>Counts the matches that run between two players.</summary>
    public long CountRunning(SqliteConnection connection, long playerId, long otherId) => connection.ReadNumber(
        """
        SELECT COUNT(*) FROM match_seats mine JOIN match_seats theirs USING (match_id) JOIN match_records USING (match_id)
        WHERE mine.player_id = $player AND theirs.player_id = $other AND NOT is_ended
        """,
        ("$player", playerId), ("$other", otherId))!.Value;

    public List<string> FindRunning(SqliteConnection connection) =>
        connection.ReadAll(row => row.GetString(0), "SELECT match_id FROM match_records WHERE NOT is_ended");

    /// <summary>Gives the free seats of the others who wait, the longest wait first.</summary>
    /// <param name="since">When those have sat down, at the earliest, who have not played yet.</param>
    public List<(string MatchId, long PlayerId, Home Home, bool HasPlayed, long MovedOn)> FindOpenSeats(SqliteConnection connection, string openSeat, long playerId, long since) =>
        connection.ReadAll(
            row => (row.GetString(0), row.GetInt64(1), new Home(row.GetString(2), row.GetString(3)), row.GetBoolean(4), row.GetInt64(5)),
            """
            SELECT match_id, CAST(players AS INTEGER) AS host, COALESCE(NULLIF(home, ''), players), COALESCE(network, ''), has_turn = 1, last_move_on
            FROM match_records LEFT JOIN player_homes homes ON homes.player_id = CAST(players AS INTEGER)
            WHERE open_seat = $seat AND (has_turn = 1 OR last_move_on >= $since) AND host <> $player ORDER BY match_records.rowid
            """,
            ("$seat", openSeat), ("$player", playerId), ("$since", since));

    /// <summary>Gives the one that runs. After its end the players can want another.</summary>
    public MatchRecord? FindRematch(SqliteConnection connection, string matchId) =>
        connection.ReadOne(Read(connection), "SELECT record FROM match_records WHERE rematch_of = $match AND NOT is_ended", ("$match", matchId));

    /// <summary>Gives matches in which something is to happen by now without anybody's doing.</summary>
    public List<string> FindDue(SqliteConnection connection, long now, int limit) => connection.ReadAll(
        row => row.GetString(0), "SELECT match_id FROM match_records WHERE due_on <= $now ORDER BY due_on LIMIT $limit", ("$now", now), ("$limit", limit));

    /// <param name="match">Whatever else it says, who sits there only grows.</param>
    /// <param name="dueOn">When something happens by itself.</param>
    /// <param name="openSeat">The kind of match, while a seat is free.</param>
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

    /// <summary>Takes some matches off a player's lists, if they have ended.</summary>
    public void LeaveEnded(SqliteConnection connection, long playerId, IEnumerable<string> matchIds) => Leave(connection, playerId, connection.ReadAll(
        ReadPlayers,
        """
        SELECT match_id, players FROM match_seats JOIN match_records USING (match_id)
        WHERE player_id = $player AND is_ended AND match_id IN (SELECT value FROM json_each($matches))
        """,
        ("$player", playerId), ("$matches", JsonSerializer.Serialize(matchIds.Take(MaxListed)))));

    /// <summary>Takes off a player's lists what ended so long ago that they don't show it: matches that are begun and given up fill no disk.</summary>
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

    /// <summary>The player's game has counted how some matches ended.</summary>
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

    /// <summary>Nobody can reach a match any more that the last one leaves.</summary>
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

    /// <summary>Gives those of some players who want nothing of one.</summary>
    public HashSet<long> FindBlockers(SqliteConnection connection, long playerId, IEnumerable<long> others) => [.. connection.ReadAll(
        row => (Id: row.GetInt64(0), Player: MatchPlayer.Parser.ParseFrom((byte[])row[1])),
        "SELECT player_id, record FROM match_players WHERE player_id IN (SELECT value FROM json_each($others))", ("$others", JsonSerializer.Serialize(others)))
        .Where(other => other.Player.Blocked.Contains(playerId)).Select(other => other.Id)];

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
    public void See(SqliteConnection connection, long playerId, params IEnumerable<(string MatchId, long LastMoveOn)> seen)
    {
        foreach (var (matchId, lastMoveOn) in seen)
        {
            connection.Run(
                "UPDATE match_seats SET seen_on = MAX(seen_on, $moved) WHERE player_id = $player AND match_id = $match",
                ("$player", playerId), ("$match", matchId), ("$moved", lastMoveOn));
        }
    }

    /// <summary>Gives the matches in which something happened that the player's game has not asked for yet.</summary>
    public List<string> FindUnseen(SqliteConnection connection, long playerId) => connection.ReadAll(
        row => row.GetString(0), "SELECT match_id FROM match_seats JOIN match_records USING (match_id) WHERE player_id = $player AND last_move_on > seen_on AND changed_by <> $player",
        ("$player", playerId));

    public void Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("DELETE FROM match_seats WHERE player_id = $player", ("$player", playerId));
        connection.Run("DELETE FROM match_players WHERE player_id = $player", ("$player", playerId));
    }

    /// <summary>Notes that the services are there, and gives the time at which that was noted last.</summary>
    public long? Beat(SqliteConnection connection, long now)
    {
        long? last = FindLastBeat(connection);
        connection.Run("INSERT OR REPLACE INTO match_clock VALUES (1, $now)", ("$now", now));
        return last;
    }

    public long? FindLastBeat(SqliteConnection connection) => connection.ReadNumber("SELECT last_beat_on FROM match_clock WHERE id = 1");

    /// <summary>Notes that the clock is right: what it shows has held for some minutes.</summary>
    public void NoteSureTime(SqliteConnection connection, long now) =>
        connection.Run("INSERT OR REPLACE INTO match_clock VALUES (2, $now); DELETE FROM match_clock WHERE id IN (3, 4)", ("$now", now));

    /// <summary>Gives the last time that was sure; null for services that have never been.</summary>
    public long? FindSureTime(SqliteConnection connection) => connection.ReadNumber("SELECT last_beat_on FROM match_clock WHERE id = 2");

    /// <summary>Notes for how many seconds in all the date has been in doubt.</summary>
    public void NoteDoubt(SqliteConnection connection, long now, long seconds) =>
        connection.Run("INSERT OR REPLACE INTO match_clock VALUES (3, $now), (4, $seconds)", ("$now", now), ("$seconds", seconds));

    /// <summary>Gives the last moment at which the date was in doubt, and for how many seconds it had been; zeros when it is sure.</summary>
    public (long On, long Seconds) FindDoubt(SqliteConnection connection) =>
        (connection.ReadNumber("SELECT last_beat_on FROM match_clock WHERE id = 3") ?? 0, connection.ReadNumber("SELECT last_beat_on FROM match_clock WHERE id = 4") ?? 0);

    /// <summary>
    /// Deletes some of the matches that no list shows any more, with their files. One whose end a player's game has not counted waits for
    /// that: what was staked and won is still to be paid. Tells whether there may be more.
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

    /// <summary>Copies nothing where the memory is a whole array.</summary>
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
