/*
 * Compares sending analytics events to a running backend over HTTP with writing the same number of
 * rows straight into a SQLite table. The players and request bodies are prepared first, so that
 * only sending and storing are timed. Each round takes the next player's bodies from a queue, and
 * the yardstick inserts its rows in one transaction.
 */
using Microsoft.Data.Sqlite;
using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>Measures how long the services take to store analytics events.</summary>
public static class AnalyticsBenchmarks
{
    private const int Batches = 20;
    private const int EventsInBatch = 500;

    /// <summary>Each round uses another player, because the services limit how much one player may report.</summary>
    private const int Players = 80;

    /// <summary>
    /// Bench takes synchronous actions, so the asynchronous setup runs in a task that this method
    /// waits for.
    /// </summary>
    public static void StoreEvents() => Task.Run(async () =>
    {
        string folder = Directory.CreateTempSubdirectory("zomper-analytics-").FullName;
        using var client = new HttpClient(new SocketsHttpHandler { UseCookies = false });
        await using (var backend = await BackendApp.Start(folder, settings: ["--RequestSigningKey=" + LoadPlayer.SigningKey]))
        {
            var players = await LoadPlayer.Enter(client, backend, Players);
            string properties = "{\"game_mode\":\"classic\",\"round\":7,\"opponent\":\"bot\",\"score\":5100,\"result\":\"won\",\"sample\":100}";
            var events = Enumerable.Range(0, EventsInBatch).Select(i => new Dictionary<string, object?>
            {
                ["Name"] = "turn_finished",
                ["On"] = 1_700_000_000_000 + i,
                ["Properties"] = Studio.Game.Json.ReadObject(properties),
            }).ToList();
            // The inner ToList writes the bodies now, outside the timed part. The batch ID joins
            // player and batch number, so batches of one player differ.
            var bodies = new Queue<List<byte[]>>(players.Select(player => Enumerable.Range(0, Batches).Select(batch => player.Write(
                ("Provider", "Firebase"), ("BatchId", $"{player.Id} {batch}"), ("DeviceId", "device"), ("AppVersion", "1.0.0"), ("SentOn", 1_700_000_001_000), ("Events", events))).ToList()));

            // Without pooling, disposing of the connection closes the file, which lets the folder
            // be deleted at the end.
            using var connection = new SqliteConnection($"Data Source={Path.Combine(folder, "rows.db")};Pooling=False");
            connection.Open();
            Run("""
                PRAGMA journal_mode = WAL;
                CREATE TABLE events (event_id INTEGER PRIMARY KEY, name TEXT, happened_on INTEGER, player_id INTEGER, device_id TEXT, provider TEXT, app_version TEXT, dollars REAL, properties TEXT);
                CREATE INDEX events_by_name ON events (name, happened_on);
                CREATE INDEX events_by_player ON events (player_id, happened_on);
                """);
            using var insert = new SqliteCommand(
                "INSERT INTO events (name, happened_on, player_id, device_id, provider, app_version, dollars, properties) VALUES ($a, $b, $c, $d, $e, $f, $g, $h)", connection);
            // Added once in column order, because the loop below sets the parameters by position.
            foreach (char name in "abcdefgh")
            {
                insert.Parameters.AddWithValue("$" + name, "");
            }

            // Sends one player's 20 bodies at the same time and waits for all answers. Warm-up
            // rounds take players from the queue too, and Dequeue throws when it is empty, so more
            // rounds need more players.
            Bench.Compare(
                $"Storing {Batches * EventsInBatch} events", () => Task.WaitAll(bodies.Dequeue().Select(async body =>
                {
                    using var answer = await client.PostAsync(backend.Address + "/Analytics?Action=Events", new ByteArrayContent(body));
                    // A refused batch must fail the benchmark, or it would count as a fast one.
                    answer.EnsureSuccessStatusCode();
                })),
                "writing the same rows", () =>
                {
                    // With a commit for each row, the yardstick would be far slower and the
                    // backend would look better than it is.
                    using var transaction = connection.BeginTransaction();
                    // The command must carry the connection's open transaction, or executing it
                    // throws.
                    insert.Transaction = transaction;
                    for (int i = 0; i < Batches * EventsInBatch; i++)
                    {
                        object[] values = ["turn_finished", 1_700_000_000L + i, 500_000L, "device", "Firebase", "1.0.0", 0.0, properties];
                        for (int value = 0; value < values.Length; value++)
                        {
                            insert.Parameters[value].Value = values[value];
                        }

                        insert.ExecuteNonQuery();
                    }

                    transaction.Commit();
                },
                2, rounds: 25);

            void Run(string sql)
            {
                using var command = new SqliteCommand(sql, connection);
                command.ExecuteNonQuery();
            }
        }

        Directory.Delete(folder, recursive: true);
    }).Wait();
}
