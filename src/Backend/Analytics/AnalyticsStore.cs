/*
 * Records the events that games report in a SQLite file of its own, and adds them up in daily
 * totals that outlive the events. Add passes a batch to the writer, which opens the file on first
 * use, and there the player's entry, the events and the totals are written together. Forget and
 * Clear receive a connection to another database, the one with the accounts, and use it only to
 * learn whose data must go; the deletions themselves go through the writer, and the caller doesn't
 * wait for them. Two limits keep the file small: Clear removes what is too old, and MakeRoom
 * removes events once a batch has made the file too big.
 */
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Stores analytics in a separate file, "analytics.db": it grows faster than all other data, its loss would affect no player, and queries on it block
/// nobody.
/// </summary>
internal sealed class AnalyticsStore : IPlayerData, IDisposable
{
    /// <summary>
    /// Runs each time the file is opened, so each statement must tolerate existing tables. The
    /// vacuum mode comes first because SQLite accepts it without a full VACUUM only while the
    /// database has no tables. An existing index keeps the condition it was created with, so a
    /// change to RarelyAsked also requires dropping events_rarely_asked.
    /// </summary>
    private const string Tables = $"""
        PRAGMA auto_vacuum = INCREMENTAL;
        PRAGMA journal_mode = WAL;
        PRAGMA wal_autocheckpoint = 4000;
        CREATE TABLE IF NOT EXISTS batches (batch BLOB PRIMARY KEY, received_on INTEGER NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS players (
            player_id INTEGER PRIMARY KEY,
            first_seen_on INTEGER NOT NULL,
            last_seen_on INTEGER NOT NULL,
            platform TEXT NOT NULL,
            app_version TEXT NOT NULL,
            properties TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS events (
            event_id INTEGER PRIMARY KEY,
            name TEXT NOT NULL,
            happened_on INTEGER NOT NULL,
            player_id INTEGER NOT NULL,
            device_id TEXT NOT NULL,
            provider TEXT NOT NULL,
            app_version TEXT NOT NULL,
            dollars REAL NOT NULL,
            properties TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS events_by_name ON events (name, happened_on);
        CREATE INDEX IF NOT EXISTS events_by_player ON events (player_id, happened_on);
        CREATE INDEX IF NOT EXISTS events_rarely_asked ON events (happened_on) WHERE {RarelyAsked};
        CREATE TABLE IF NOT EXISTS days (
            day TEXT PRIMARY KEY,
            players INTEGER NOT NULL DEFAULT 0,
            newcomers INTEGER NOT NULL DEFAULT 0,
            purchases REAL NOT NULL DEFAULT 0,
            subscriptions REAL NOT NULL DEFAULT 0,
            adverts REAL NOT NULL DEFAULT 0,
            dollars REAL NOT NULL DEFAULT 0);
        CREATE INDEX IF NOT EXISTS events_by_device ON events (device_id) WHERE player_id = 0;
        """;

    /// <summary>
    /// Fills the table of days from the events before it existed, and recalculates its first day, which was incomplete. Only players with at least
    /// one event are counted.
    /// </summary>
    private const string FirstDays = """
        INSERT OR REPLACE INTO days
        SELECT date(happened_on, 'unixepoch') AS on_day, COUNT(DISTINCT NULLIF(player_id, 0)), SUM(provider = 'Firebase' AND name = 'install'),
            TOTAL(dollars) FILTER (WHERE provider = $maker AND name = 'purchase'), TOTAL(dollars) FILTER (WHERE provider = $maker AND name = 'subscription'),
            TOTAL(dollars) FILTER (WHERE provider = $maker AND name = 'ad_revenue'), TOTAL(dollars) FILTER (WHERE provider = $maker)
        FROM events GROUP BY on_day HAVING on_day <= COALESCE((SELECT MIN(day) FROM days), on_day);
        PRAGMA user_version = 1;
        """;

    /// <summary>Queries only concern a few kinds of events. This condition matches all others, which are most of them.</summary>
    private const string RarelyAsked = """
        name NOT IN ('install', 'load_complete', 'game_started', 'turn_finished', 'game_finished', 'ftue_tap_new_match', 'purchase', 'subscription', 'ad_revenue', 'crash')
        """;

    /// <summary>
    /// 90 days, or 7,776,000 seconds. Applies to events, batch keys and players alike, and to how
    /// far back Clear looks for deleted accounts.
    /// </summary>
    private const int SecondsKept = 90 * 86_400;
    private const int SecondsPerDay = 86_400;
    private const int SecondsBetweenClearings = 3600;
    /// <summary>
    /// Limits the work of a single DELETE: a number of rows in MakeRoom, but a range of ids in
    /// ClearOld.
    /// </summary>
    private const int ClearedAtOnce = 2000;
    private const int PagesGivenBack = 2000;
    private const int Megabyte = 1 << 20;
    /// <summary>
    /// Lazy, so that the file is neither created nor opened before something has to be written.
    /// Code that only deletes checks first whether the file exists.
    /// </summary>
    private readonly Lazy<DatabaseWriter> _writer;
    private readonly string _file;
    private readonly ILogger<AnalyticsStore> _log;
    private readonly long _mostBytes;
    /// <summary>
    /// Kept only in memory and 0 at first, so the first call of Clear after a start doesn't wait an
    /// hour.
    /// </summary>
    private long _clearedOn;
    private bool _isClosed;

    public AnalyticsStore(DataFolder folder, IConfiguration configuration, ILogger<AnalyticsStore> log)
    {
        // The default is a long, so that the product is one too: 2000 gives 2,097,152,000 bytes,
        // which still fits an int, but 2048 would already overflow it.
        _mostBytes = configuration.GetValue("AnalyticsMegabytes", 2000L) * Megabyte;
        _log = log;
        _file = folder.File("analytics.db");
        _writer = new(Open);
    }

    /// <summary>Stores a batch, but only once if it is sent repeatedly. Throws if the disk is full.</summary>
    /// <param name="playerId">0 while nobody has signed in.</param>
    public Task Add(AnalyticsBatch batch, long playerId, long now) => _writer.Value.Add(connection =>
    {
        // No inserted row means that the key is already known, so neither events nor totals are
        // counted twice. Keys are deleted after 90 days, and a batch repeated later than that
        // counts as new.
        if (connection.Run("INSERT INTO batches VALUES ($batch, $now) ON CONFLICT DO NOTHING", ("$batch", batch.Key), ("$now", now)) == 0)
        {
            return false;
        }

        if (playerId > 0)
        {
            NotePlayer(connection, batch, playerId, now);
        }

        foreach (var item in batch.Events)
        {
            connection.Run(
                """
                INSERT INTO events (name, happened_on, player_id, device_id, provider, app_version, dollars, properties)
                VALUES ($name, $time, $player, $device, $provider, $version, $dollars, $properties)
                """,
                ("$name", item.Name), ("$time", item.HappenedOn), ("$player", playerId), ("$device", batch.DeviceId), ("$provider", batch.Provider), ("$version", batch.AppVersion),
                ("$dollars", item.Dollars), ("$properties", item.Properties));
            Count(connection, batch, item);
        }

        // Runs after the inserts, so that the space they took is included in the measurement.
        MakeRoom(connection, now);
        return true;
    });

    /// <summary>Deletes the player's analytics together with the account.</summary>
    public void Forget(SqliteConnection connection, long playerId) => connection.WhenKept(() => Delete([playerId]));

    /// <summary>Deletes old events, and those of deleted accounts. Called once an hour.</summary>
    public bool Clear(SqliteConnection connection, long now)
    {
        // The absolute difference also allows a clearing if the clock was set back by an hour or
        // more; otherwise none would happen until it had caught up.
        if (File.Exists(_file) && Math.Abs(now - _clearedOn) >= SecondsBetweenClearings)
        {
            _clearedOn = now;
            // Repeats the deletion for all accounts deleted in the last 90 days, which covers
            // deletions that failed and events that arrived afterwards. Anything older falls under
            // the age limit anyway.
            Delete(connection.ReadAll(
                row => row.GetInt64(0), "SELECT player_id FROM accounts JOIN game_accounts USING (account_id) WHERE deleted_on > $since", ("$since", now - SecondsKept)));
            ClearOld(now).ContinueWith(clearing => _log.LogWarning("Could not delete old analytics, will try again: {Reason}", clearing.Exception!.InnerException!.Message), TaskContinuationOptions.OnlyOnFaulted);
        }

        return false;
    }

    /// <summary>
    /// Doesn't touch the writer if it was never used, since asking for its value would open the
    /// file just to close it. Exchange returns the previous value, so only the first call gets
    /// false and disposes the writer.
    /// </summary>
    public void Dispose()
    {
        // The object is registered under several service types, and disposed once for each of them.
        if (_writer.IsValueCreated && !Interlocked.Exchange(ref _isClosed, true))
        {
            _writer.Value.Dispose();
        }
    }

    /// <summary>
    /// Updates the player's entry. Also assigns the player the events of the last day that the device reported before anyone had signed in.
    /// </summary>
    private static void NotePlayer(SqliteConnection connection, AnalyticsBatch batch, long playerId, long now)
    {
        // Compares whole UTC days, not elapsed time: last seen at 172,799 is day 1 and now at
        // 172,800 is day 2, so the player counts again after one second. Unknown players count as
        // last seen on day 0. This must run before the statement below overwrites last_seen_on.
        if ((connection.ReadNumber("SELECT last_seen_on FROM players WHERE player_id = $player", ("$player", playerId)) ?? 0) / SecondsPerDay < now / SecondsPerDay)
        {
            AddToDay(connection, "players", now, 1);
        }

        // An existing entry keeps its first_seen_on. New properties are merged into the old ones,
        // where a null removes a property; if the result would be too long, only the new ones are
        // kept.
        connection.Run(
            """
            INSERT INTO players VALUES ($player, $now, $now, $platform, $version, $properties) ON CONFLICT DO UPDATE
                SET last_seen_on = $now, platform = $platform, app_version = $version,
                    properties = CASE WHEN length(json_patch(properties, $properties)) <= $most THEN json_patch(properties, $properties) ELSE $properties END
            """,
            ("$player", playerId), ("$now", now), ("$platform", batch.Platform), ("$version", batch.AppVersion), ("$properties", batch.Properties),
            ("$most", AnalyticsBatch.MaxPropertiesLength));
        // Without this check, an empty id would assign the player the events of all devices that
        // reported none.
        if (batch.DeviceId.Length > 0)
        {
            connection.Run(
                "UPDATE events SET player_id = $player WHERE player_id = 0 AND device_id = $device AND happened_on > $since",
                ("$player", playerId), ("$device", batch.DeviceId), ("$since", now - SecondsPerDay));
        }
    }

    /// <summary>Adds the event to the totals of its day, which are kept after the event itself is deleted.</summary>
    private static void Count(SqliteConnection connection, AnalyticsBatch batch, AnalyticsEvent item)
    {
        // Must count by the same rules as FirstDays, or days filled in later would differ from the
        // others. A purchase of 4.99 raises both "dollars" and "purchases"; paid events with other
        // names raise only "dollars", which can therefore exceed the sum of the three kinds.
        if (batch.Provider == AnalyticsBatch.Maker && item.Dollars > 0)
        {
            AddToDay(connection, "dollars", item.HappenedOn, item.Dollars);
            if (item.Name switch { "purchase" => "purchases", "subscription" => "subscriptions", "ad_revenue" => "adverts", _ => null } is { } kind)
            {
                AddToDay(connection, kind, item.HappenedOn, item.Dollars);
            }
        }
        else if (batch.Provider == "Firebase" && item.Name == "install")
        {
            AddToDay(connection, "newcomers", item.HappenedOn, 1);
        }
    }

    /// <summary>
    /// SQL parameters can't stand for column names, so the name becomes part of the statement and
    /// must be one of the fixed names in this class, never a reported text. The first count of a
    /// day creates its row, with 0 in the other columns.
    /// </summary>
    private static void AddToDay(SqliteConnection connection, string column, long time, double count) => connection.Run(
        $"INSERT INTO days (day, {column}) VALUES (date($time, 'unixepoch'), $count) ON CONFLICT DO UPDATE SET {column} = {column} + $count", ("$time", time), ("$count", count));

    /// <summary>Deletes old events if the file has reached its maximum size: first the rarely queried ones, except those of the last day.</summary>
    private void MakeRoom(SqliteConnection connection, long now)
    {
        // Free pages are subtracted because deleting rows doesn't shrink the file; with the plain
        // file size, the loop would go on until no event was left. Once no rarely queried events
        // qualify, the lowest thousandth of the id range goes, whatever its age or name: with ids
        // 1 to 10,001, those up to 11. In an empty table the comparison with NULL matches nothing,
        // which ends the loop.
        while (connection.ReadNumber("SELECT (page_count - freelist_count) * page_size FROM pragma_page_count, pragma_freelist_count, pragma_page_size") > _mostBytes
            && (DeleteRarelyAsked() || connection.Run("DELETE FROM events WHERE event_id <= (SELECT MIN(event_id) + (MAX(event_id) - MIN(event_id)) / 1000 FROM events)") > 0))
        {
        }

        // SQLite uses a partial index only if the query implies its condition, so the same
        // constant is repeated here. With INDEXED BY, the statement fails rather than silently
        // scanning the whole table.
        bool DeleteRarelyAsked() => connection.Run(
            $"""
            DELETE FROM events WHERE event_id IN (
                SELECT event_id FROM events INDEXED BY events_rarely_asked WHERE {RarelyAsked} AND happened_on < $recent ORDER BY happened_on LIMIT $count)
            """,
            ("$recent", now - SecondsPerDay), ("$count", ClearedAtOnce)) > 0;
    }

    private void Delete(List<long> playerIds)
    {
        if (playerIds.Count == 0 || !File.Exists(_file))
        {
            return;
        }

        // The totals in the table of days remain, since they don't refer to players.
        _writer.Value.Add(connection =>
        {
            foreach (long playerId in playerIds)
            {
                connection.Run("DELETE FROM events WHERE player_id = $player", ("$player", playerId));
                connection.Run("DELETE FROM players WHERE player_id = $player", ("$player", playerId));
            }

            return true;
        }).ContinueWith(deletion => _log.LogWarning("Could not delete the analytics of a former player, will try again: {Reason}", deletion.Exception!.InnerException!.Message), TaskContinuationOptions.OnlyOnFaulted);
    }

    /// <summary>Deletes old events in small batches, since games send reports at the same time.</summary>
    private async Task ClearOld(long now)
    {
        // Ids grow in order of arrival, so old events are found at the lower end without scanning
        // the table: if the lowest id is 5001, a round examines 5001 to 7000. The loop ends when a
        // round finds nothing old there. Each round is a separate job for the writer, so reports
        // can be stored in between.
        while (await _writer.Value.Add(connection => connection.Run(
            "DELETE FROM events WHERE event_id IN (SELECT event_id FROM events WHERE event_id < (SELECT MIN(event_id) FROM events) + $count AND happened_on < $old)",
            ("$count", ClearedAtOnce), ("$old", now - SecondsKept))) > 0)
        {
        }

        // The vacuum comes last, to include pages that these deletions have freed. It returns at
        // most 2000 pages to the file system, and the rest stays for later clearings.
        await _writer.Value.Add(connection =>
        {
            connection.Run("DELETE FROM batches WHERE received_on < $old", ("$old", now - SecondsKept));
            connection.Run("DELETE FROM players WHERE last_seen_on < $old", ("$old", now - SecondsKept));
            return connection.Run($"PRAGMA incremental_vacuum({PagesGivenBack})");
        });
    }

    /// <summary>Renames a damaged file and creates a new one, since nobody depends on the old data.</summary>
    private DatabaseWriter Open()
    {
        try
        {
            return OpenFile();
        }
        catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
        {
            // The call of SetAside is more than a value for the log: it moves the damaged file out
            // of the way, so it must run before the file is opened again.
            _log.LogError("The analytics database is damaged. Starting a new one, and keeping the old one as {File}", DatabaseBackup.SetAside(_file));
            return OpenFile();
        }
    }

    private DatabaseWriter OpenFile()
    {
        // Without pooling, ending the connection really closes the file, which could otherwise
        // still be in use when Open renames it.
        var connection = new ReusableConnection(new SqliteConnectionStringBuilder { DataSource = _file, Pooling = false }.ToString(), used => used.End());
        try
        {
            connection.Open();
            connection.Run(Tables);
            // The version is 0 in a new file and in one from before the table of days. FirstDays
            // sets it to 1 as its last step, so the calculation isn't repeated at the next start.
            // It needs the tables created above.
            if (connection.ReadNumber("PRAGMA user_version") == 0)
            {
                connection.Run(FirstDays, ("$maker", AnalyticsBatch.Maker));
            }

            return new(connection);
        }
        catch
        {
            // Releases the file before the exception reaches Open, which may rename it.
            connection.End();
            throw;
        }
    }
}
