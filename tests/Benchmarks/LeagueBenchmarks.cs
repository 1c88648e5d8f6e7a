/*
 * Compares the time that closing a league season takes for 30,000 players with the time for
 * writing the rows one by one. CloseSeason starts a backend in a temporary folder. Each round
 * fills the league tables, times the closing call, fills them again and times Write. Both
 * measurements go through Time, so both include the cost of Database.Change, and the ratio of
 * their medians is compared with Goal.
 */
using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>Measures what the leagues cost the services.</summary>
public static class LeagueBenchmarks
{
    private const int Players = 30_000;
    private const int Places = 30;
    private static readonly int _rounds = Bench.Many(7);
    private const int Season = 100;
    private const double Goal = 2;

    /// <summary>The first call after the end of a season closes it, while all other calls wait.</summary>
    public static void CloseSeason() => Task.Run(async () =>
    {
        string folder = Directory.CreateTempSubdirectory("zomper-services-").FullName;
        await using (var backend = await BackendApp.Start(folder))
        {
            var database = (Database)backend.Services.GetService(typeof(Database))!;

            // The class is internal to the services.
            var type = typeof(BackendApp).Assembly.GetType("Studio.Backend.Leagues")!;
            // The delegate is bound once, before the rounds, so that no reflection is in the
            // measured time. GetMethod finds Enter only while it is public and has no overloads.
            var enter = type.GetMethod("Enter")!.CreateDelegate<Func<SqliteConnection, long, long, object?>>(backend.Services.GetService(type));
            // Fill opens the season 99 weeks of 604,800 seconds after 1,704,067,200, so it ends
            // after 100 weeks. The extra 60 put the call one minute past that end.
            long next = 1_704_067_200 + (Season * 604_800L) + 60;
            var closing = new List<double>();
            var writing = new List<double>();
            for (int round = 0; round < _rounds; round++)
            {
                await database.Change(Fill);
                closing.Add(await Time(database, connection => enter(connection, -1, next)));
                // Closing the season has changed the tables, so they are filled anew to let Write
                // start from the same rows.
                await database.Change(Fill);
                writing.Add(await Time(database, Write));
            }

            double ratio = Bench.Median(closing) / Bench.Median(writing);
            Console.WriteLine(
                $"Closing a season for {Players} players: {Bench.Median(closing) * 1000:F0} ms   {ratio:F2} x writing the same rows ({Bench.Median(writing) * 1000:F0} ms), goal {Goal:F2} x{(ratio > Goal ? "   MISSED" : "")}");
        }

        Directory.Delete(folder, recursive: true);
    }).Wait();

    private static async Task<double> Time(Database database, Action<SqliteConnection> work)
    {
        long start = Stopwatch.GetTimestamp();
        await database.Change(work);
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    /// <summary>
    /// Ids run from 100,000 to 129,999, and integer division puts them into groups 1 to 1,000 of 30
    /// players each. As 7919 and 2000 have no common factor, points differ within a group: the
    /// first three players get 0, 1919 and 1838.
    /// </summary>
    private static void Fill(SqliteConnection connection) => Run(connection, $"""
        DELETE FROM league_results; DELETE FROM league_players; DELETE FROM league_groups;
        WITH RECURSIVE n(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM n WHERE i < {Players - 1})
            INSERT INTO league_players (player_id, tier, group_id, points) SELECT 100000 + i, 'Rookie1', 1 + i / {Places}, (i * 7919) % 2000 FROM n;
        INSERT INTO league_groups (group_id, season, tier, opened_on, has_bots, member_count)
            SELECT group_id, {Season}, 'Rookie1', 1704067200 + {Season - 1} * 604800, 1, COUNT(*) FROM league_players GROUP BY group_id;
        """);

    /// <summary>Writes the same results, tier changes and final tables row by row, as a yardstick.</summary>
    private static void Write(SqliteConnection connection)
    {
        using var result = Prepare(connection, "INSERT INTO league_results VALUES ($id, $group, 5, 500, 'Rookie2')");
        using var move = Prepare(connection, "UPDATE league_players SET tier = 'Rookie2' WHERE player_id = $id");
        using var table = Prepare(connection, $"UPDATE league_groups SET final_table = zeroblob({Places * 36}) WHERE group_id = $group");
        for (int i = 0; i < Players; i++)
        {
            Run(result, 100_000 + i, 1 + (i / Places));
            // Half of the players change tier: 15,000 updates, beside 30,000 results and 1,000
            // tables of 30 * 36 = 1,080 bytes.
            if (i % 2 == 0)
            {
                Run(move, 100_000 + i, 0);
            }

            if (i % Places == 0)
            {
                Run(table, 0, 1 + (i / Places));
            }
        }
    }

    private static SqliteCommand Prepare(SqliteConnection connection, string sql)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        command.Parameters.Add("$id", SqliteType.Integer);
        command.Parameters.Add("$group", SqliteType.Integer);
        return command;
    }

    private static void Run(SqliteCommand command, long id, long group)
    {
        // The positions follow the order in which Prepare adds the parameters. Where a statement
        // names only one of them, the caller passes 0 for the other, which has no effect.
        command.Parameters[0].Value = id;
        command.Parameters[1].Value = group;
        command.ExecuteNonQuery();
    }

    private static void Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
