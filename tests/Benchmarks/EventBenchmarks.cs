/*
 * Compares the cost of event requests to a real backend with that of a smaller crowd or a bare
 * endpoint. Contest.Open starts a backend in a temporary folder, enters one player, registers it
 * in a running event and, if asked, fills the database with other players. Earn and Refresh then
 * send the two requests that Bench.Compare runs against a counterpart. CrowdedEvent varies only
 * the size of the crowd, while Board uses OpenBare for endpoints that do little more than touch
 * the database. Each backend has to stop before its folder is deleted.
 */
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Studio.Backend;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>
/// Measures what a crowded team event costs the services: each finished match sends points, and open games request the leaderboards.
/// </summary>
public static class EventBenchmarks
{
    private const int Players = 30_000;

    /// <summary>Just enough players to fill the leaderboards.</summary>
    private const int Few = 1500;
    private const int PlayersPerTeam = 30;
    /// <summary>
    /// Generated teams and players get ids from these numbers up. Fill also uses the team number to
    /// pick out the rows that it has generated.
    /// </summary>
    private const int FirstTeam = 1_000_000;
    private const int FirstPlayer = 2_000_000;

    /// <summary>
    /// The benchmark is synchronous to its caller: the work runs as a task and Wait blocks until it
    /// ends, passing on failures as an AggregateException.
    /// </summary>
    public static void CrowdedEvent() => Task.Run(async () =>
    {
        using var client = new HttpClient();
        // Both contests stay open during both comparisons, so the two backends run side by side
        // under the same conditions.
        await using var crowded = await Contest.Open(client, Players);
        await using var quiet = await Contest.Open(client, Few);
        Bench.Compare($"Points in an event of {Players} players", crowded.Earn, $"in one of {Few}", quiet.Earn, 1.5, rounds: 301);
        Bench.Compare($"The tables of an event of {Players} players", crowded.Refresh, $"of {Few}", quiet.Refresh, 1.5, rounds: 301);
    }).Wait();

    /// <summary>
    /// Compares a leaderboard with an endpoint that only stores a row, and one that only reads as many rows as the leaderboard has.
    /// </summary>
    public static void Board() => Task.Run(async () =>
    {
        using var client = new HttpClient();
        // With 0 others, Fill is skipped and the event only has what the backend itself provides.
        await using var contest = await Contest.Open(client, 0, "DailyTotalScore");
        string folder = Directory.CreateTempSubdirectory("zomper-rows-").FullName;
        // The block ends before the folder is deleted, so that the server has let go of its
        // database by then.
        await using (var bare = await OpenBare(folder))
        {
            string rows = bare.Urls.First() + "/rows";
            Bench.Compare("Adding points on a leaderboard", contest.Earn, "storing a row", () => client.PostAsync(rows, new StringContent("{\"points\":5}")).Result.Dispose(), 1.5, rounds: 301);
            Bench.Compare("Loading a leaderboard", contest.Refresh, "reading and sending 50 rows", () => client.GetByteArrayAsync(rows).Wait(), 2, rounds: 301);
            await bare.StopAsync();
        }

        Directory.Delete(folder, recursive: true);
    }).Wait();

    /// <summary>
    /// Starts the backend with a table of its own and two extra endpoints, which go through the
    /// same web server and database as the real ones. The table is created before the server
    /// starts, so no request can arrive without it.
    /// </summary>
    private static async Task<WebApplication> OpenBare(string folder)
    {
        // Port 0 lets the system choose a free port, so the address is only known after the start;
        // Board reads it from Urls.
        var app = BackendApp.Create("--urls=http://127.0.0.1:0", "--DataFolder=" + folder, "--Logging:LogLevel:Default=Error");
        var database = app.Services.GetRequiredService<Database>();
        // Stores 50 rows with 800, 1600 and so on up to 40000 points.
        await database.Change(connection => Run(connection, """
            CREATE TABLE rows (id INTEGER PRIMARY KEY, points INTEGER NOT NULL);
            WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 50) INSERT INTO rows SELECT i, i * 800 FROM n;
            """));
        app.MapPost("/rows", async context =>
        {
            var sent = await JsonDocument.ParseAsync(context.Request.Body);
            // Each request changes the same single row, so the table keeps its 50 rows however
            // many rounds are run.
            await database.Change(connection => Run(connection, $"UPDATE rows SET points = points + {sent.RootElement.GetProperty("points").GetInt32()} WHERE id = 7"));
            await context.Response.WriteAsJsonAsync(new { Successful = true });
        });
        app.MapGet("/rows", async context =>
        {
            using var connection = database.Open();
            using var command = connection.CreateCommand();
            command.CommandText = "SELECT id, points FROM rows ORDER BY points DESC";
            using var reader = command.ExecuteReader();
            var places = new List<object>();
            while (reader.Read())
            {
                places.Add(new { PlayerId = reader.GetInt64(0), Score = reader.GetInt64(1) });
            }

            await context.Response.WriteAsJsonAsync(new { Scores = places });
        });
        await app.StartAsync();
        return app;
    }

    private static void Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    /// <summary>A player with a team in a running event.</summary>
    private sealed class Contest(RunningBackend backend, string folder, LoadPlayer player, long eventId, string score) : IAsyncDisposable
    {
        /// <summary>
        /// Makes the AdToken of each Earn different, so that no two requests of a contest report
        /// the same match.
        /// </summary>
        private int _earned;

        /// <param name="type">The type of leaderboard event, or null for the team event.</param>
        public static async Task<Contest> Open(HttpClient client, int others, string? type = null)
        {
            string folder = Directory.CreateTempSubdirectory("zomper-services-").FullName;
            var backend = await BackendApp.Start(folder, settings: ["--RequestSigningKey=" + LoadPlayer.SigningKey]);
            var player = (await LoadPlayer.Enter(client, backend, 1))[0];
            // The team has to exist before the player registers, since the team event is about
            // teams.
            await player.Post("Team/Create", player.Write(("TeamName", "Benchers"), ("Emblem", "owl"), ("JoinPolicy", 0)));
            var entrance = Json.ReadObject(Encoding.UTF8.GetString(await player.Post("Init", player.Write(("Language", "en-US"), ("ClientMeta", "{}")))))!;
            long now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
            // Picks the first event that has started and not yet ended; one that ends at this very
            // second is left out. Without a type it must have a TeamConfig, otherwise its global
            // scope must name the type. Events without a global scope don't match, and First
            // throws if nothing does.
            var running = entrance.SafeGetDict("EventInit")!.SafeGetDict("Catalog")!.SafeGetList("ActiveEvents")!.Cast<Dictionary<string, object?>>()
                .Where(timed => timed.SafeGetLong("StartsOn") <= now && now < timed.SafeGetLong("EndsOn"))
                .First(timed => timed.SafeGetDict("Configuration")! is var rules && (type is null
                    ? rules.ContainsKey("TeamConfig") : rules.SafeGetDict("Scope")!.SafeGetDict("Global")?.SafeGetString("Type") == type));
            long id = running.SafeGetLong("UniqueId");
            await player.Post("Event/EventRegister", player.Write(("EventId", id)));
            if (others > 0)
            {
                // Written straight into the database, since entering 30,000 players through
                // requests would take far longer than the benchmark.
                await ((Database)backend.Services.GetService(typeof(Database))!).Change(connection => Fill(connection, id, others));
            }

            return new(backend, folder, player, id, running.SafeGetDict("Configuration")!.SafeGetDict("Scoring")!.SafeGetString("PrimaryScoreName"));
        }

        /// <summary>
        /// Blocks until the response has arrived, so that a round covers the whole request.
        /// </summary>
        public void Earn() => player.Post(
            "Event/IncrementScore",
            player.Write(("EventId", eventId), ("ScoreName", score), ("Amount", 5), ("AdToken", $"match {++_earned}"))).Wait();

        public void Refresh() => player.Post("Event/RefreshEventLeaderboard", player.Write(("EventId", eventId))).Wait();

        public async ValueTask DisposeAsync()
        {
            await backend.DisposeAsync();
            Directory.Delete(folder, recursive: true);
        }

        /// <summary>
        /// Creates players 0 to players - 1 in teams of 30: 1500 players give 50 teams, with ids
        /// from 1000000 to 1000049. Points are scattered below 40000, so player 1 has 7919 and
        /// player 6 has 7514; they don't repeat within the first 40000 players. The players must be
        /// inserted first, because the teams and their sums are selected from them.
        /// </summary>
        private static void Fill(SqliteConnection connection, long eventId, int players) => Run(
            connection,
            $"""
                WITH RECURSIVE n(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i < {players - 1})
                    INSERT INTO event_players (event_id, player_id, joined_on, team_id, points)
                    SELECT {eventId}, {FirstPlayer} + i, 0, {FirstTeam} + i / {PlayersPerTeam}, (i * 7919) % 40000 FROM n;
                INSERT INTO teams (team_id, name, search_name, emblem, language, min_level, join_policy, renamed_on)
                    SELECT DISTINCT team_id, 'Team ' || team_id, 'team ' || team_id, 'owl', 'en-US', 0, 0, 0 FROM event_players WHERE team_id >= {FirstTeam};
                INSERT INTO event_teams SELECT event_id, team_id, SUM(points) FROM event_players WHERE team_id >= {FirstTeam} GROUP BY team_id;
                """);
    }
}
