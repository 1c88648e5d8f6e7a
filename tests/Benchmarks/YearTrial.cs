/*
 * Measures the services against a large database when the first argument is "year". Run picks the
 * folder, lets the services start and stop once so that the tables exist, and has Fill insert the
 * rows with plain SQL. Open then runs twice on the same folder, and the second start depends on
 * the first having shut down. The first pass also times turns while a backup is written. Times are
 * printed to the console and nothing is asserted.
 */
using System.Diagnostics;
using System.Globalization;
using Microsoft.Data.Sqlite;
using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>
/// Fills the services' database with a year's data of many players, and prints how long the services take to start and stop, and how long players
/// wait. If a folder is given, it is kept, and only filled once.
/// </summary>
public static class YearTrial
{
    /// <summary>
    /// Size of one saved blob. Players whose n is divisible by 8 get eight blobs and the others
    /// two, so 20,000 players make 55,000 blobs, or about 5.5 GB.
    /// </summary>
    private const int SaveBytes = 100_000;
    /// <summary>
    /// Filled players have the ids from here up to this plus the player count minus 1. Open lets
    /// its own players enter at 3,000,000 and 5,000,000 and above, so a count over 2,000,000 would
    /// run into them.
    /// </summary>
    private const long FirstPlayer = 1_000_000;

    /// <summary>The SQL statements that create each table's rows from the player's number n.</summary>
    private static readonly (string What, string Sql)[] _rows =
    [
        ("accounts", "INSERT INTO accounts (account_id, created_on) SELECT $first + n, $now - n * 1500 FROM players"),
        ("players", "INSERT INTO game_accounts SELECT $first + n, $first + n, 107 FROM players"),
        ("profiles", """
            INSERT INTO profiles (player_id, screen_name, search_name, avatar_url, level, language, meta, last_seen)
            SELECT $first + n, 'Player ' || hex(randomblob(3)), lower(hex(randomblob(6))), 'owl', 1 + n % 60, 'EN', hex(randomblob(300)), $now - $away * (n % 8 > 0) - n FROM players
            """),
        ("sessions", """
            INSERT INTO sessions (account_id, player_id, game_token, user_token, expires_on)
            SELECT $first + n, $first + n, randomblob(32), randomblob(32), $now + 86400 * (20 - value * 30) FROM players, json_each('[0,1,2,3]')
            """),
        ("seats of players", "INSERT INTO match_players (player_id, record) SELECT $first + n, x'' FROM players"),
        ("members", "INSERT INTO team_members SELECT $first + n, 1 + n / 45, 0, $now - 100000 FROM players"),
        ("teams", """
            INSERT INTO teams (name, search_name, emblem, language, min_level, join_policy, renamed_on, member_count, active_count)
            SELECT 'Team ' || n, 'team ' || n, 'lion', 'EN', 0, 1, 0, 45, 6 FROM players WHERE n % 45 = 0
            """),
        ("matches", """
            INSERT INTO match_records (match_id, is_ended, last_move_on, players, record, view, state, bot_state)
            SELECT 'year-' || n || '-' || value, 1, $now - 86400 * value, $first + n, x'', x'', randomblob(6000), randomblob(2000)
            FROM players, json_each('[1,3,5,7,9,11,13,15]') WHERE n % 8 < 7
            """),
        ("seats", "INSERT INTO match_seats (player_id, match_id, is_counted) SELECT CAST(players AS INTEGER), match_id, 1 FROM match_records WHERE match_id LIKE 'year-%'"),
        ("boards", """
            INSERT INTO event_players (event_id, player_id, joined_on, team_id, points, scored_on, receipts)
            SELECT series.value * 1000000 + ($now - 1704088800) / 86400 - days.value, $first + n, $now - days.value * 86400, 1 + n / 400, 20000, $now - days.value * 86400,
                CASE WHEN days.value < 30 THEN hex(randomblob(185)) ELSE '' END
            FROM json_each('[3,4,8]') series, (WITH RECURSIVE days(value) AS (SELECT 0 UNION ALL SELECT value + 1 FROM days WHERE value < 181) SELECT value FROM days) days, players
            WHERE n % 8 = 0
            ORDER BY 1, 2
            """),
        ("saves", $"""
            INSERT INTO blobs SELECT $first + n, 'GameSave', 'PlayerState-11' || CASE value WHEN 0 THEN '' ELSE '-Archive-2027-1-' || value END, randomblob({SaveBytes})
            FROM players, json_each('[0,1,2,3,4,5,6,7]') WHERE n % 8 = 0 OR value < 2
            """),
    ];

    /// <summary>Returns false if the arguments ask for another command.</summary>
    public static async Task<bool> Run(string[] args)
    {
        // The word must be exactly "year". Empty arguments or another first word return false, so
        // that the caller can try other commands.
        if (args is not ["year", .. var words])
        {
            return false;
        }

        // Takes the first positive number. Words that are no number count as 0 and are skipped
        // like 0 itself, so "year big 500" gives 500 and "year" alone gives 20,000.
        int players = words.Select(word => int.TryParse(word, CultureInfo.InvariantCulture, out int number) ? number : 0).FirstOrDefault(number => number > 0, 20_000);
        // The first word that does not parse as an int names the folder, which includes a number
        // too large for an int.
        string? named = words.FirstOrDefault(word => !int.TryParse(word, CultureInfo.InvariantCulture, out _));
        string folder = named is null ? Directory.CreateTempSubdirectory("zomper-year-").FullName : Directory.CreateDirectory(named).FullName;
        // An existing database is used as it is, and the player count is then ignored.
        if (!File.Exists(Path.Combine(folder, "services.db")))
        {
            // Fill only inserts, so the services must have created the tables first. They are
            // disposed before Fill opens the file itself.
            await (await Start(folder)).DisposeAsync();
            Fill(Path.Combine(folder, "services.db"), players);
        }

        Console.WriteLine($"{new FileInfo(Path.Combine(folder, "services.db")).Length >> 20} MB database");
        await Open(folder, "that was never checked", isFirst: true);
        await Open(folder, "after a clean shutdown", isFirst: false);
        // Only the temporary folder is deleted; a named one stays for the next run.
        if (named is null)
        {
            Directory.Delete(folder, recursive: true);
        }

        return true;
    }

    /// <summary>
    /// The services get the key that LoadPlayer holds. The copy interval of ten seconds keeps the
    /// wait for a backup in Open short.
    /// </summary>
    private static Task<RunningBackend> Start(string folder) => BackendApp.Start(folder, settings: ["--RequestSigningKey=" + LoadPlayer.SigningKey, "--CopyEvery=00:00:10"]);

    /// <summary>Adds players to a database, with everything that they leave in it within a year.</summary>
    public static void Fill(string file, int players)
    {
        // Without pooling, disposing the connection really closes the file before the services
        // open it again.
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        // Trades durability for speed while filling. Foreign keys are off because members are
        // inserted before their teams. A negative cache size is in KiB, so this is about 200 MB.
        Execute("PRAGMA synchronous = OFF; PRAGMA journal_mode = DELETE; PRAGMA foreign_keys = OFF; PRAGMA cache_size = -200000");
        // Holds the numbers 0 to $players - 1, for example 0, 1 and 2 for three players. The other
        // statements select from it, and it vanishes with the connection.
        Execute("CREATE TEMP TABLE players AS WITH RECURSIVE numbers(n) AS (SELECT 0 UNION ALL SELECT n + 1 FROM numbers WHERE n < $players - 1) SELECT n FROM numbers");
        // The order matters: "seats" reads the rows that "matches" has inserted. Shares of players
        // are chosen by n % 8: those with 0 were seen n seconds ago and the others 40 days
        // earlier, while 0 to 6 have eight ended matches. Accounts are 1,500 seconds apart, so
        // 20,000 of them reach back about 347 days.
        foreach (var (what, sql) in _rows)
        {
            long since = Stopwatch.GetTimestamp();
            Execute(sql);
            Console.WriteLine($"{what,-20} {Stopwatch.GetElapsedTime(since).TotalSeconds,6:F1} s");
        }

        // Binds the same four parameters whichever of them the statement uses. The timeout of 0
        // means no limit, as a big insert can outlast the default.
        void Execute(string sql)
        {
            using var command = new SqliteCommand(sql, connection) { CommandTimeout = 0 };
            command.Parameters.AddWithValue("$players", players);
            command.Parameters.AddWithValue("$first", FirstPlayer);
            // Read again for every statement, so times in different tables can differ by as long
            // as the filling took.
            command.Parameters.AddWithValue("$now", DateTimeOffset.UtcNow.ToUnixTimeSeconds());
            command.Parameters.AddWithValue("$away", 40 * 86_400);
            command.ExecuteNonQuery();
        }
    }

    /// <summary>
    /// Times one life of the services, from start to shutdown. The backup is only watched if
    /// isFirst is true.
    /// </summary>
    private static async Task Open(string folder, string how, bool isFirst)
    {
        long start = Stopwatch.GetTimestamp();
        var services = await Start(folder);
        Tell($"Start with a database {how}", start);
        // All load players share this client, so cookies must not carry over from one to another.
        using var client = new HttpClient(new SocketsHttpHandler { UseCookies = false });
        string copy = Path.Combine(folder, "services.db.backup");
        if (isFirst)
        {
            // A missing file gives a fixed date in 1601 instead of an exception, so the first
            // backup also counts as a change.
            var before = File.GetLastWriteTimeUtc(copy);
            long since = Stopwatch.GetTimestamp();
            // The clock's milliseconds vary the ids, so that another run on a kept folder is
            // unlikely to meet the same players.
            var early = new Queue<LoadPlayer>(await LoadPlayer.Enter(client, services, 100, firstId: 5_000_000 + (System.Environment.TickCount64 % 1_000_000)));
            var taken = new List<double>();
            // The file is looked at only between matches, so the printed time includes the entry
            // of the players, the wait for the copy to begin and the rest of the last match.
            while (File.GetLastWriteTimeUtc(copy) == before)
            {
                // Moves the player to the back of the queue, so that the players take turns
                // opening matches.
                var player = early.Dequeue();
                early.Enqueue(player);
                foreach (byte[] turn in await player.OpenMatch(14))
                {
                    long asked = Stopwatch.GetTimestamp();
                    await player.Post("Match/PassTurn", turn);
                    taken.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
                    await Task.Delay(50);
                }
            }

            Tell("A complete backup while players are active", since);
            // The index stays below the count: of 250 sorted times it picks number 247, counted
            // from 0.
            Console.WriteLine($"{"A turn meanwhile: median, 99th percentile",-45} {Bench.Median(taken),8:F1} ms {taken.Order().ElementAt(taken.Count * 99 / 100),8:F1} ms");
        }

        var players = await LoadPlayer.Enter(client, services, 20, firstId: 3_000_000 + (System.Environment.TickCount64 % 1_000_000));
        // Matches are opened before the clock runs, so that only the posting of turns is measured.
        // Twenty players with five turns give 100, enough for the 80 below.
        var turns = new Queue<(LoadPlayer Player, byte[] Body)>();
        foreach (var player in players)
        {
            (await player.OpenMatch(5)).ForEach(turn => turns.Enqueue((player, turn)));
        }

        // The pattern matches every tuple and only serves to name its two parts. Dequeue would
        // throw if fewer turns than measured were queued.
        await Measure("A turn", () => turns.Dequeue() is var (player, body) ? player.Post("Match/PassTurn", body) : Task.CompletedTask, 80);
        // The filled search names of players are random hexadecimal digits, so "abc" can occur in
        // them.
        await Measure("A search for a player", () => players[0].Post("Search/FindPlayer", players[0].Write(("SearchTerm", "abc"), ("Count", 20))), 20);
        await Measure("An invitation", () => players[0].Post("Match/SendInvitations", players[0].Write(("BatchSize", 1))), 20);
        await Measure("Teams for a newcomer", () => players[0].Post("Team/Recommend", players[0].Write(("Level", 5), ("Count", 20))), 20);

        long end = Stopwatch.GetTimestamp();
        await services.DisposeAsync();
        Tell("End", end);
    }

    /// <summary>
    /// Awaits each action before the next, so the median is the wait of a single caller without
    /// competing requests from here.
    /// </summary>
    private static async Task Measure(string what, Func<Task> action, int times)
    {
        var taken = new List<double>();
        for (int i = 0; i < times; i++)
        {
            long since = Stopwatch.GetTimestamp();
            await action();
            taken.Add(Stopwatch.GetElapsedTime(since).TotalMilliseconds);
        }

        Console.WriteLine($"{what,-45} {Bench.Median(taken),8:F1} ms");
    }

    private static void Tell(string what, long since) => Console.WriteLine($"{what,-45} {Stopwatch.GetElapsedTime(since).TotalSeconds,8:F1} s");
}
