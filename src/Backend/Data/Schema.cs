/*
 * Brings a database to the current table layout by running an ordered list of SQL steps, and
 * checks whether an existing database still has the layout its version promises. The number of
 * steps already run is kept in SQLite's user_version, inside the database itself, so that number
 * is also the index of the next step. Update reads it, adds the early profile columns if there is
 * no version, runs the remaining steps and stores the new number, all in one transaction.
 * HasAllColumns uses Update too: it builds an empty database of the same version in memory and
 * compares the names in both. Apart from the fixed list nothing is kept here between calls, and
 * callers pass in the connection to work on.
 */
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// All tables of the database. To add a table or column, add a step at the end of the list. The next start runs all steps that a database doesn't
/// have yet, for new and old databases alike.
/// </summary>
internal static class Schema
{
    /// <summary>
    /// Never change a step that has been released, because there are databases that have already run it. A new column needs a default, which existing
    /// rows get.
    /// </summary>
    private static readonly string[] _steps =
    [
        // Only this step needs "IF NOT EXISTS": the first databases had tables, but no version.
        """
        CREATE TABLE IF NOT EXISTS reserve (id INTEGER PRIMARY KEY, room BLOB NOT NULL);
        CREATE TABLE IF NOT EXISTS accounts (
            account_id INTEGER PRIMARY KEY AUTOINCREMENT,
            created_on INTEGER NOT NULL,
            deleted_on INTEGER,
            overrides TEXT NOT NULL DEFAULT '',
            attribution_id TEXT,
            advertising_id TEXT);
        CREATE TABLE IF NOT EXISTS game_accounts (
            player_id INTEGER PRIMARY KEY CHECK (player_id < 2147483648),
            account_id INTEGER NOT NULL REFERENCES accounts,
            app_id INTEGER NOT NULL,
            UNIQUE (account_id, app_id));
        CREATE TABLE IF NOT EXISTS credentials (
            credential_id INTEGER PRIMARY KEY AUTOINCREMENT,
            account_id INTEGER NOT NULL REFERENCES accounts,
            type INTEGER NOT NULL,
            hash BLOB NOT NULL,
            key BLOB NOT NULL,
            password TEXT NOT NULL DEFAULT '',
            UNIQUE (type, hash));
        CREATE INDEX IF NOT EXISTS credentials_by_account ON credentials (account_id);
        CREATE TABLE IF NOT EXISTS password_resets (
            hash BLOB PRIMARY KEY,
            credential_id INTEGER NOT NULL,
            expires_on INTEGER NOT NULL,
            is_used INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE IF NOT EXISTS sessions (
            session_id INTEGER PRIMARY KEY AUTOINCREMENT,
            account_id INTEGER NOT NULL,
            player_id INTEGER NOT NULL,
            game_token BLOB NOT NULL,
            user_token BLOB NOT NULL UNIQUE,
            expires_on INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS sessions_by_player ON sessions (player_id);
        CREATE INDEX IF NOT EXISTS sessions_by_game_token ON sessions (game_token);
        CREATE TABLE IF NOT EXISTS entered_sessions (player_id INTEGER PRIMARY KEY, session_id INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS storage_sessions (player_id INTEGER PRIMARY KEY, session_id TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS blobs (
            player_id INTEGER NOT NULL,
            name TEXT NOT NULL,
            id TEXT NOT NULL,
            content BLOB NOT NULL,
            PRIMARY KEY (player_id, name, id));
        CREATE TABLE IF NOT EXISTS closed_blob_owners (player_id INTEGER PRIMARY KEY);
        CREATE TABLE IF NOT EXISTS command_players (
            player_id INTEGER PRIMARY KEY,
            record BLOB NOT NULL,
            last_batch_id TEXT NOT NULL,
            last_result BLOB NOT NULL,
            session_id TEXT NOT NULL,
            sequence_id INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS profiles (
            player_id INTEGER PRIMARY KEY,
            screen_name TEXT NOT NULL,
            avatar_url TEXT NOT NULL,
            level INTEGER NOT NULL,
            language TEXT NOT NULL,
            meta TEXT NOT NULL,
            progression_score INTEGER NOT NULL DEFAULT 0,
            last_seen INTEGER NOT NULL,
            has_custom_name INTEGER NOT NULL DEFAULT 0,
            search_name TEXT NOT NULL DEFAULT '',
            renamed_on INTEGER NOT NULL DEFAULT 0,
            picture_on INTEGER NOT NULL DEFAULT 0,
            private_name TEXT NOT NULL DEFAULT '',
            private_avatar TEXT NOT NULL DEFAULT '',
            is_deleted INTEGER NOT NULL DEFAULT 0,
            team_id INTEGER NOT NULL DEFAULT 0,
            team_emblem TEXT NOT NULL DEFAULT '');
        CREATE INDEX IF NOT EXISTS profiles_by_name ON profiles (search_name);
        CREATE INDEX IF NOT EXISTS profiles_by_team ON profiles (team_id) WHERE team_id > 0;
        CREATE TABLE IF NOT EXISTS picture_reports (
            reported_id INTEGER NOT NULL,
            reporter_id INTEGER NOT NULL,
            PRIMARY KEY (reported_id, reporter_id)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS follows (
            follower_id INTEGER NOT NULL,
            followed_id INTEGER NOT NULL,
            PRIMARY KEY (follower_id, followed_id)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS follows_by_followed ON follows (followed_id);
        CREATE TABLE IF NOT EXISTS network_users (
            player_id INTEGER PRIMARY KEY,
            token BLOB NOT NULL UNIQUE,
            network_id INTEGER NOT NULL,
            first_name TEXT NOT NULL,
            last_name TEXT NOT NULL,
            email TEXT NOT NULL,
            picture_url TEXT NOT NULL);
        CREATE TABLE IF NOT EXISTS install_attributions (
            newcomer_id INTEGER PRIMARY KEY,
            player_id INTEGER NOT NULL,
            is_claimed INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX IF NOT EXISTS install_attributions_by_player ON install_attributions (player_id);
        CREATE TABLE IF NOT EXISTS presence_interests (
            interest_id INTEGER PRIMARY KEY,
            player_id INTEGER NOT NULL,
            person_id INTEGER NOT NULL,
            UNIQUE (player_id, person_id));
        CREATE TABLE IF NOT EXISTS devices (
            device_number INTEGER PRIMARY KEY,
            player_id INTEGER NOT NULL,
            device_id TEXT NOT NULL,
            platform TEXT NOT NULL,
            token TEXT NOT NULL UNIQUE);
        CREATE INDEX IF NOT EXISTS devices_by_player ON devices (player_id);
        CREATE TABLE IF NOT EXISTS badges (player_id INTEGER PRIMARY KEY, count INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS match_records (
            match_id TEXT PRIMARY KEY,
            is_ended INTEGER NOT NULL,
            last_move_on INTEGER NOT NULL,
            due_on INTEGER,
            open_seat TEXT,
            open_score INTEGER,
            rematch_of TEXT,
            opener_id INTEGER,
            players TEXT NOT NULL,
            record BLOB NOT NULL,
            view BLOB NOT NULL,
            state BLOB NOT NULL,
            bot_state BLOB NOT NULL);
        CREATE INDEX IF NOT EXISTS match_records_by_due_time ON match_records (due_on) WHERE due_on IS NOT NULL;
        CREATE INDEX IF NOT EXISTS match_records_by_open_seat ON match_records (open_seat) WHERE open_seat IS NOT NULL;
        CREATE INDEX IF NOT EXISTS match_records_by_end ON match_records (last_move_on) WHERE is_ended;
        CREATE INDEX IF NOT EXISTS match_records_by_rematch ON match_records (rematch_of) WHERE rematch_of IS NOT NULL;
        CREATE TABLE IF NOT EXISTS match_seats (
            player_id INTEGER NOT NULL,
            match_id TEXT NOT NULL,
            seen_on INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (player_id, match_id)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS match_players (player_id INTEGER PRIMARY KEY, record BLOB NOT NULL, queued_on INTEGER);
        CREATE TABLE IF NOT EXISTS match_clock (id INTEGER PRIMARY KEY, last_beat_on INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS leaderboard_scores (
            place_key INTEGER PRIMARY KEY AUTOINCREMENT,
            board TEXT NOT NULL,
            player_id INTEGER NOT NULL,
            score INTEGER NOT NULL,
            UNIQUE (board, player_id));
        CREATE INDEX IF NOT EXISTS leaderboard_scores_by_place ON leaderboard_scores (board, score DESC, place_key DESC);
        CREATE INDEX IF NOT EXISTS leaderboard_scores_by_player ON leaderboard_scores (player_id);
        CREATE TABLE IF NOT EXISTS teams (
            team_id INTEGER PRIMARY KEY AUTOINCREMENT,
            name TEXT NOT NULL,
            search_name TEXT NOT NULL,
            emblem TEXT NOT NULL,
            language TEXT NOT NULL,
            min_level INTEGER NOT NULL,
            join_policy INTEGER NOT NULL,
            renamed_on INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS teams_by_name ON teams (search_name);
        CREATE TABLE IF NOT EXISTS team_members (
            player_id INTEGER PRIMARY KEY,
            team_id INTEGER NOT NULL,
            role INTEGER NOT NULL,
            joined_on INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS team_members_by_team ON team_members (team_id);
        CREATE TABLE IF NOT EXISTS team_applicants (
            player_id INTEGER NOT NULL,
            team_id INTEGER NOT NULL,
            asked_on INTEGER NOT NULL,
            PRIMARY KEY (player_id, team_id)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS team_applicants_by_team ON team_applicants (team_id);
        CREATE TABLE IF NOT EXISTS team_players (player_id INTEGER PRIMARY KEY);
        CREATE TABLE IF NOT EXISTS team_requests (
            request_id TEXT PRIMARY KEY,
            player_id INTEGER NOT NULL,
            team_id INTEGER NOT NULL,
            type TEXT NOT NULL,
            posted_on INTEGER NOT NULL,
            expires_on INTEGER NOT NULL,
            meta TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS team_requests_by_player ON team_requests (player_id, posted_on);
        CREATE INDEX IF NOT EXISTS team_requests_by_team ON team_requests (team_id, posted_on);
        CREATE TABLE IF NOT EXISTS team_helps (
            request_id TEXT NOT NULL,
            player_id INTEGER NOT NULL,
            helped_on INTEGER NOT NULL,
            meta TEXT NOT NULL,
            is_claimed INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (request_id, player_id)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS team_helps_by_player ON team_helps (player_id, helped_on);
        CREATE TABLE IF NOT EXISTS chat_messages (
            message_key INTEGER PRIMARY KEY AUTOINCREMENT,
            room_id TEXT NOT NULL,
            unique_id TEXT NOT NULL,
            sent_by INTEGER NOT NULL,
            sent_on INTEGER NOT NULL,
            is_shown INTEGER NOT NULL,
            message TEXT NOT NULL,
            UNIQUE (room_id, unique_id));
        CREATE INDEX IF NOT EXISTS chat_messages_by_player ON chat_messages (sent_by, sent_on);
        CREATE TABLE IF NOT EXISTS promo_code_claims (code TEXT NOT NULL, player_id INTEGER, UNIQUE (code, player_id));
        CREATE TABLE IF NOT EXISTS share_links (
            link_id TEXT PRIMARY KEY,
            player_id INTEGER NOT NULL,
            text TEXT NOT NULL,
            is_app_link INTEGER NOT NULL,
            created_on INTEGER NOT NULL,
            expires_on INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS share_links_by_player ON share_links (player_id, created_on);
        CREATE TABLE IF NOT EXISTS share_link_sends (
            link_id TEXT NOT NULL,
            source TEXT NOT NULL,
            count INTEGER NOT NULL,
            PRIMARY KEY (link_id, source)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS first_answers (
            answer_id INTEGER PRIMARY KEY,
            player_id INTEGER NOT NULL,
            request BLOB NOT NULL,
            answer BLOB NOT NULL,
            made_on INTEGER NOT NULL,
            UNIQUE (player_id, request));
        """,
        """
        CREATE TABLE league_players (
            player_id INTEGER PRIMARY KEY,
            tier TEXT NOT NULL,
            allows_bots INTEGER NOT NULL DEFAULT 1,
            group_id INTEGER NOT NULL DEFAULT 0,
            points INTEGER NOT NULL DEFAULT 0,
            scored_on INTEGER NOT NULL DEFAULT 0,
            receipts TEXT NOT NULL DEFAULT '');
        CREATE INDEX league_players_by_group ON league_players (group_id);
        CREATE TABLE league_groups (
            group_id INTEGER PRIMARY KEY AUTOINCREMENT,
            season INTEGER NOT NULL,
            tier TEXT NOT NULL,
            opened_on INTEGER NOT NULL,
            has_bots INTEGER NOT NULL,
            member_count INTEGER NOT NULL DEFAULT 0,
            final_table BLOB);
        CREATE INDEX league_groups_open ON league_groups (season, tier, has_bots) WHERE final_table IS NULL;
        CREATE TABLE league_results (
            player_id INTEGER NOT NULL,
            group_id INTEGER NOT NULL,
            position INTEGER NOT NULL,
            points INTEGER NOT NULL,
            new_tier TEXT NOT NULL,
            PRIMARY KEY (player_id, group_id)) WITHOUT ROWID;
        CREATE INDEX league_results_by_group ON league_results (group_id);
        """,

        // The game session that opened a storage session, and promotion codes that are reserved for a player.
        """
        ALTER TABLE storage_sessions ADD COLUMN opened_by INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE promo_code_claims ADD COLUMN is_claimed INTEGER NOT NULL DEFAULT 1;
        """,

        // AUTOINCREMENT, so that the ids of deleted players are never assigned again.
        """
        CREATE TABLE new_game_accounts (
            player_id INTEGER PRIMARY KEY AUTOINCREMENT CHECK (player_id < 2147483648),
            account_id INTEGER NOT NULL REFERENCES accounts,
            app_id INTEGER NOT NULL,
            UNIQUE (account_id, app_id));
        INSERT INTO new_game_accounts SELECT player_id, account_id, app_id FROM game_accounts;
        DROP TABLE game_accounts;
        ALTER TABLE new_game_accounts RENAME TO game_accounts;
        """,

        """
        CREATE TABLE event_guests (player_id INTEGER PRIMARY KEY);
        CREATE TABLE event_players (
            event_id INTEGER NOT NULL,
            player_id INTEGER NOT NULL,
            joined_on INTEGER NOT NULL,
            team_id INTEGER NOT NULL DEFAULT 0,
            points INTEGER NOT NULL DEFAULT 0,
            scored_on INTEGER NOT NULL DEFAULT 0,
            position INTEGER,
            receipts TEXT NOT NULL DEFAULT '',
            PRIMARY KEY (event_id, player_id)) WITHOUT ROWID;
        CREATE INDEX event_players_by_player ON event_players (player_id);
        CREATE INDEX event_players_by_team ON event_players (event_id, team_id);
        CREATE TABLE event_teams (
            event_id INTEGER NOT NULL,
            team_id INTEGER NOT NULL,
            points INTEGER NOT NULL,
            PRIMARY KEY (event_id, team_id)) WITHOUT ROWID;
        CREATE INDEX event_teams_by_points ON event_teams (event_id, points);
        """,
        "ALTER TABLE event_players ADD COLUMN steps INTEGER NOT NULL DEFAULT 0",

        // The session that the game started with, if it has since received a new one.
        "ALTER TABLE sessions ADD COLUMN first_session INTEGER NOT NULL DEFAULT 0",

        // Whether the player's game has counted the result of the match. Older games counted it when they saw it.
        """
        ALTER TABLE match_seats ADD COLUMN is_counted INTEGER NOT NULL DEFAULT 0;
        UPDATE match_seats SET is_counted = 1 WHERE match_id IN (SELECT match_id FROM match_records WHERE is_ended);
        """,

        // The number of members in each team, because each search reads all teams.
        """
        ALTER TABLE teams ADD COLUMN member_count INTEGER NOT NULL DEFAULT 0;
        UPDATE teams SET member_count = (SELECT COUNT(*) FROM team_members members WHERE members.team_id = teams.team_id);
        CREATE INDEX team_requests_by_time ON team_requests (posted_on);
        ALTER TABLE chat_messages ADD COLUMN is_news INTEGER NOT NULL DEFAULT 0;
        UPDATE chat_messages SET is_news = 1 WHERE json_extract(message, '$.SentBy') = 0;
        """,

        // The player whose game made the last change of the match, and therefore already knows it.
        "ALTER TABLE match_records ADD COLUMN changed_by INTEGER NOT NULL DEFAULT 0",

        """
        CREATE TABLE rewarded_users (
            player_id INTEGER PRIMARY KEY,
            country TEXT NOT NULL,
            joined_on INTEGER NOT NULL,
            exchanged_on INTEGER,
            overrides TEXT NOT NULL DEFAULT '{}');
        CREATE TABLE rewarded_offers (
            player_id INTEGER NOT NULL,
            offer_id INTEGER NOT NULL,
            extended_on INTEGER,
            completed_on INTEGER,
            collected_on INTEGER,
            PRIMARY KEY (player_id, offer_id)) WITHOUT ROWID;
        CREATE TABLE rewarded_grants (
            grant_id INTEGER PRIMARY KEY,
            player_id INTEGER NOT NULL,
            is_money INTEGER NOT NULL,
            amount INTEGER NOT NULL,
            spent INTEGER NOT NULL DEFAULT 0,
            source TEXT NOT NULL,
            app_id INTEGER NOT NULL,
            granted_on INTEGER NOT NULL,
            coins INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX rewarded_grants_by_player ON rewarded_grants (player_id);
        CREATE TABLE gift_card_orders (
            order_id INTEGER PRIMARY KEY AUTOINCREMENT,
            player_id INTEGER NOT NULL,
            ordered_on INTEGER NOT NULL,
            sent_on INTEGER,
            pennies INTEGER NOT NULL,
            email TEXT NOT NULL,
            full_name TEXT NOT NULL,
            campaign_id TEXT NOT NULL,
            product_id TEXT NOT NULL);
        CREATE INDEX gift_card_orders_by_player ON gift_card_orders (player_id);
        """,

        // Players who don't want bots in their leagues. They can choose this before they join a league.
        """
        CREATE TABLE league_purists (player_id INTEGER PRIMARY KEY);
        INSERT INTO league_purists SELECT player_id FROM league_players WHERE NOT allows_bots;
        """,
        "ALTER TABLE league_players DROP COLUMN allows_bots",
        "ALTER TABLE promo_code_claims ADD COLUMN reserved_on INTEGER NOT NULL DEFAULT 0",

        // Players who were removed from a team.
        """
        CREATE TABLE team_removals (
            player_id INTEGER NOT NULL,
            team_id INTEGER NOT NULL,
            removed_on INTEGER NOT NULL,
            PRIMARY KEY (player_id, team_id)) WITHOUT ROWID;
        CREATE INDEX team_leaders ON team_members (player_id) WHERE role = 2;
        """,

        // The number of active members in each team, and indexes for searches that would otherwise read all players.
        """
        ALTER TABLE teams ADD COLUMN active_count INTEGER NOT NULL DEFAULT 0;
        UPDATE teams SET active_count = member_count;
        CREATE INDEX match_players_by_queue ON match_players (queued_on) WHERE queued_on IS NOT NULL;
        CREATE INDEX sessions_by_end ON sessions (expires_on);
        DROP INDEX profiles_by_name;
        CREATE INDEX profiles_by_name ON profiles (search_name, is_deleted, last_seen);
        """,

        // Where players play and on how many days, rate limits that must survive a restart, and players whose dice luck is suspicious.
        """
        CREATE TABLE player_homes (
            player_id INTEGER PRIMARY KEY,
            home TEXT NOT NULL DEFAULT '',
            came_on INTEGER NOT NULL DEFAULT 0,
            days_played INTEGER NOT NULL DEFAULT 0,
            played_on INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX player_homes_by_home ON player_homes (home);
        INSERT INTO player_homes (player_id, days_played)
            SELECT player_id, 2 FROM match_seats UNION SELECT player_id, 2 FROM league_players WHERE receipts <> '';
        CREATE TABLE kept_attempts (
            kind TEXT NOT NULL,
            who TEXT NOT NULL,
            fresh_on INTEGER NOT NULL,
            PRIMARY KEY (kind, who)) WITHOUT ROWID;
        CREATE TABLE known_devices (account_id INTEGER NOT NULL, device BLOB NOT NULL, UNIQUE (account_id, device));
        CREATE TABLE turn_doubts (player_id INTEGER PRIMARY KEY, days_left INTEGER NOT NULL, counted_on INTEGER NOT NULL);
        ALTER TABLE team_applicants ADD COLUMN is_refused INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE match_records RENAME COLUMN open_score TO has_turn;
        UPDATE match_records SET has_turn = 1 WHERE open_seat IS NOT NULL;
        """,
        "CREATE INDEX kept_attempts_by_time ON kept_attempts (fresh_on); DROP TABLE turn_doubts",

        // With this id, games recognise the services at a new address.
        """
        CREATE TABLE services_id (id TEXT PRIMARY KEY);
        INSERT INTO services_id VALUES (lower(hex(randomblob(16))));
        CREATE TABLE players_to_delete (player_id INTEGER PRIMARY KEY);
        """,

        // The best score of a day that was sent after the day had ended: it only counts for the week.
        "ALTER TABLE event_players ADD COLUMN late_points INTEGER NOT NULL DEFAULT 0",

        // Devices get no notifications during the player's night. Games send their time zone.
        """
        ALTER TABLE profiles ADD COLUMN utc_offset INTEGER;
        CREATE TABLE night_notices (player_id INTEGER PRIMARY KEY, kept_on INTEGER NOT NULL, due_on INTEGER NOT NULL, notice TEXT NOT NULL);
        CREATE INDEX night_notices_by_time ON night_notices (due_on);
        """,

        // When the player first requested the result of an event.
        """
        ALTER TABLE event_players ADD COLUMN asked_on INTEGER NOT NULL DEFAULT 0;
        UPDATE event_players SET asked_on = scored_on WHERE position IS NOT NULL;
        """,

        // Finds players whose receipts are no longer needed.
        "CREATE INDEX event_players_with_receipts ON event_players (event_id) WHERE receipts <> ''",

        // Players on the same network don't necessarily share a home. Also stores when the services were not running, because nobody could play then.
        """
        ALTER TABLE player_homes ADD COLUMN network TEXT NOT NULL DEFAULT '';
        UPDATE player_homes SET network = home;
        CREATE INDEX player_homes_by_network ON player_homes (network);
        CREATE TABLE time_off (ended_on INTEGER PRIMARY KEY, seconds INTEGER NOT NULL);

        -- Until now a place in a team was for good after eight days, and days of play were not counted from the start.
        INSERT INTO player_homes (player_id, days_played) SELECT player_id, 2 FROM team_members WHERE joined_on < unixepoch() - 691200
            ON CONFLICT DO UPDATE SET days_played = MAX(days_played, 2);

        -- Only the start of a game was noted there. Whoever has led a team from a game that stays open still leads it.
        UPDATE profiles SET last_seen = played_on FROM player_homes homes WHERE homes.player_id = profiles.player_id AND played_on > last_seen;
        """,
    ];

    /// <summary>Runs all missing steps. If one fails, the database is unchanged.</summary>
    /// <param name="upTo">The version to stop at, for a repair that copies rows of that version.</param>
    public static void Update(SqliteConnection connection, ILogger? log = null, long? upTo = null)
    {
        // Checked before the transaction begins, so that a start with a current database only
        // reads one number and takes no write lock. The version counts finished steps, so it
        // equals the length of the list exactly when none is missing. A higher number doesn't
        // return here: it goes on to the check that refuses it.
        if (Version(connection) == _steps.Length)
        {
            return;
        }

        // Everything from here to the commit is one unit, including changes of tables, which
        // SQLite can roll back like changes of rows. BeginTransaction takes the write lock at
        // once, so nobody else can change the layout between reading the version and running the
        // steps. If anything below throws, disposing the transaction without a commit undoes it
        // all.
        using var transaction = connection.BeginTransaction();
        // Read again, because the first reading took place without the lock, and another
        // connection may have run the steps in between. In that case the version now equals the
        // length of the list, the loop has nothing to do, and the same number is stored once more.
        long version = Version(connection);
        // Takes the larger of the stored version and the requested one, so a single comparison
        // covers both. For a stored version of 5 and no limit, found is 5. The check also keeps
        // the loop within the list: its end is either the length itself or a limit that has been
        // found not to exceed it.
        if (Math.Max(version, upTo ?? 0) is var found && found > _steps.Length)
        {
            // Thrown before any step has run, so the database stays as it was. Going on would be
            // wrong for a higher version, because its tables may differ from what the steps here
            // lead to, and storing the version below would replace the higher number with a lower
            // one.
            throw new InvalidDataException($"The database has version {found}, but these services only support versions up to {_steps.Length}. It was created by a newer version of the services");
        }

        // Version 0 has two meanings: an empty database, because SQLite starts with 0, or one of
        // the first databases, which has tables but never stored a number. Both run the list from
        // its first step, and the method called here tells them apart by looking for the profiles
        // table.
        if (version == 0)
        {
            // This must come before the first step. "CREATE TABLE IF NOT EXISTS" leaves an
            // existing profiles table as it is, without adding columns, but the same step then
            // creates indexes on search_name and team_id. On an old table without these columns,
            // creating the indexes would fail and the whole update would be rolled back.
            AddFirstFields(connection);
        }

        // The version is the index of the first missing step, because the list counts from 0. A
        // database of version 3 has run the steps 0, 1 and 2 and goes on with _steps[3], which
        // rebuilds game_accounts. This is why steps may only be added at the end: one inserted
        // further up would move the others, so that existing databases would skip it and run a
        // later one twice.
        for (int step = (int)version; step < (upTo ?? _steps.Length); step++)
        {
            // Databases without a version are updated silently, which includes new ones, where
            // there is no waiting data to warn about. The numbers in the message count only the
            // steps that this run still has to do: if the version is 3 and the list has 5 steps,
            // the messages say step 1 of 2 and step 2 of 2.
            if (version > 0)
            {
                // This can take minutes if there are many players.
                log?.LogWarning("Updating the database, step {Step} of {Count}. Don't stop the services", step - version + 1, _steps.Length - version);
            }

            // One entry can hold several statements, and later ones may rely on earlier ones, as
            // when rows are copied into a new table before the old one is dropped. A failing
            // statement throws, which leaves the loop before the version is stored, so the next
            // start tries again from the same version.
            connection.Run(_steps[step]);
        }

        connection.Run($"PRAGMA user_version = {upTo ?? _steps.Length}");
        // Only now do the changes of all steps become visible to other connections, together with
        // the new version. Nothing that belongs to the update may come after this line, because a
        // failure there could no longer undo the steps.
        transaction.Commit();
    }

    /// <summary>Returns false if a column or a reference to another table is missing. SQLite's own check doesn't notice a damaged name.</summary>
    public static bool HasAllColumns(SqliteConnection connection)
    {
        // The first databases had no version, and fewer columns. Databases of a newer version are never repaired.
        long version = Version(connection);
        // True here means that there is nothing to compare with, not that the columns were
        // checked. Without a version, it is unknown which columns the database should have. For a
        // version beyond the list, no database can be built for the comparison, because Update
        // refuses such a limit with an exception.
        if (version == 0 || version > _steps.Length)
        {
            return true;
        }

        // The pattern for the comparison is made by the steps themselves, so no second list of
        // columns has to be kept up to date. It lives in memory only, costs no file, and vanishes
        // when the connection is disposed at the end of the method.
        using var sound = new SqliteConnection("Data Source=:memory:");
        // Each connection to ":memory:" has a database of its own, which exists only while that
        // connection is open. It therefore has to be opened once here and stay open for both the
        // update and the reading of the columns; a second connection would find no tables.
        sound.Open();
        // Stops at the version of the examined database, because columns of later steps are not
        // missing there, only not added yet. For example, event_players gets its column steps with
        // the sixth step, so a database of version 5 rightly lacks it and must not be reported as
        // damaged. No log is passed, because this update touches no real data.
        Update(sound, upTo: version);
        // Except keeps the names that the pattern has and the examined database lacks; if any
        // remains, the result is false. If the column level of profiles were lost,
        // "profiles.level" would remain. The comparison goes one way only, so additional tables or
        // columns do no harm. Types, defaults and indexes are not compared.
        return !ReadColumns(sound).Except(ReadColumns(connection)).Any();

        // Turns the layout into plain strings, so that two databases can be compared as sets. A
        // column gives an entry such as "profiles.level", and a foreign key one such as
        // "credentials references accounts". The second kind is needed because a table can have
        // all its columns while its reference names a wrong table. The word table stands in
        // brackets because it is a keyword in SQL.
        static List<string> ReadColumns(SqliteConnection database) => database.ReadAll(
            row => row.GetString(0),
            """
            SELECT found.name || '.' || columns.name FROM sqlite_master found, pragma_table_info(found.name) columns WHERE found.type = 'table'
            UNION ALL
            SELECT found.name || ' references ' || keys.[table] FROM sqlite_master found, pragma_foreign_key_list(found.name) keys WHERE found.type = 'table'
            """);
    }

    /// <summary>Adds columns that were added to profiles before databases had versions.</summary>
    private static void AddFirstFields(SqliteConnection connection)
    {
        // SQLite returns no rows for a table that doesn't exist, instead of an error, so an empty
        // list means that there is no profiles table yet. The second argument restricts the search
        // to the main database, leaving out temporary and attached ones.
        var known = connection.ReadAll(row => row.GetString(0), "SELECT name FROM pragma_table_info('profiles', 'main')");
        // Each entry is a column name, one space and a type, and the code below relies on that
        // form. The names and types must match those in the first step, so that an old table ends
        // up with the same columns as a new one.
        foreach (string field in (ReadOnlySpan<string>)["search_name TEXT", "renamed_on INTEGER", "picture_on INTEGER", "private_name TEXT", "private_avatar TEXT",
            "is_deleted INTEGER", "team_id INTEGER", "team_emblem TEXT"])
        {
            // Without a profiles table nothing is added, because the first step creates it with
            // all these columns, and changing a missing table would fail. Otherwise each name is
            // checked on its own, since SQLite refuses to add a column twice; a table that has
            // some of the columns gets just the others.
            if (known.Count > 0 && !known.Contains(field.Split(' ')[0]))
            {
                // The default follows from the type at the end of the entry: "team_emblem TEXT"
                // gets an empty text and "team_id INTEGER" gets 0. It can't be left out, because
                // SQLite only adds a NOT NULL column if a default that isn't null fills the
                // existing rows. Any type other than TEXT would get 0.
                connection.Run($"ALTER TABLE profiles ADD COLUMN {field} NOT NULL DEFAULT {(field.EndsWith("TEXT", StringComparison.Ordinal) ? "''" : "0")}");
            }
        }
    }

    private static long Version(SqliteConnection connection) => connection.ReadNumber("PRAGMA user_version")!.Value;
}
