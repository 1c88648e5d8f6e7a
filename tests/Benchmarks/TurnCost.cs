using System.Diagnostics;
using Microsoft.AspNetCore.Builder;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>
/// What a stored turn takes of the processor, beside an endpoint that does nothing but write the same bytes into a row, committed in groups
/// as the services commit. Each has a process of its own, so that what the players take doesn't count.
/// </summary>
internal static class TurnCost
{
    private const string BareWord = "--bare";
    private const int Players = 100;
    private const int TurnsPerMatch = 14;
    private const int Rounds = 15;
    private const int ForWarmth = 6;

    /// <summary>Serves the bare endpoint, when the words on the command line ask for it.</summary>
    public static async Task<bool> Run(string[] args)
    {
        if (args is not [BareWord, string folder])
        {
            return false;
        }

        await using var app = BackendApp.Create("--urls=http://127.0.0.1:0", "--DataFolder=" + folder, "--Logging:LogLevel:Default=Error");
        var database = app.Services.GetRequiredService<Database>();
        SqliteCommand? insert = null;
        await database.Change(connection =>
        {
            using var create = connection.CreateCommand();
            create.CommandText = "CREATE TABLE IF NOT EXISTS rows (id TEXT PRIMARY KEY, body BLOB NOT NULL)";
            create.ExecuteNonQuery();
        });
        app.MapPost("/bare", async context =>
        {
            using var body = new MemoryStream();
            await context.Request.Body.CopyToAsync(body);
            string id = context.Request.Query["id"].ToString();
            await database.Change(connection =>
            {
                insert ??= new SqliteCommand("INSERT OR REPLACE INTO rows VALUES ($id, $body)", connection) { Parameters = { new("$id", ""), new("$body", Array.Empty<byte>()) } };
                using var current = connection.CreateCommand();
                insert.Transaction = current.Transaction;
                insert.Parameters[0].Value = id;
                insert.Parameters[1].Value = body.ToArray();
                insert.ExecuteNonQuery();
            });
            await context.Response.Body.WriteAsync("{\"Successful\":true}"u8.ToArray());
        });
        await app.StartAsync();
        Console.WriteLine(app.Urls.First());
        Console.In.ReadToEnd();
        return true;
    }

    public static async Task Measure()
    {
        string folder = Directory.CreateTempSubdirectory("zomper-turns-").FullName;
        using var client = new HttpClient(new SocketsHttpHandler { UseCookies = false });
        string address;
        List<LoadPlayer> players;
        var turns = new List<Queue<byte[]>>();
        await using (var backend = await BackendApp.Start(folder, settings: ["--RequestSigningKey=" + LoadPlayer.SigningKey]))
        {
            address = backend.Address;
            players = await LoadPlayer.Enter(client, backend, Players);
            foreach (var player in players)
            {
                var queue = new Queue<byte[]>();
                for (int match = 0; match < Rounds; match++)
                {
                    (await player.OpenMatch(TurnsPerMatch)).ForEach(queue.Enqueue);
                }

                turns.Add(queue);
            }
        }

        using var services = Start(out _, MatchTrial.ServeWord, folder, address);
        using var bare = Start(out string bareAddress, BareWord, Path.Combine(folder, "bare"));
        var (allStored, allWritten) = (0.0, 0.0);
        for (int round = 0; round < Rounds; round++)
        {
            var bodies = turns.ConvertAll(queue => Enumerable.Range(0, TurnsPerMatch).Select(_ => queue.Dequeue()).ToList());
            double stored = await TimeOf(services, (player, turn) => players[player].Post("Match/PassTurn", bodies[player][turn]));
            double written = await TimeOf(bare, async (player, turn) =>
            {
                using var answer = await client.PostAsync($"{bareAddress}/bare?id={round}-{player}", new ByteArrayContent(bodies[player][turn]));
                answer.EnsureSuccessStatusCode();
                await answer.Content.ReadAsByteArrayAsync();
            });
            if (round >= ForWarmth)
            {
                allStored += stored;
                allWritten += written;
            }

            Console.WriteLine($"  a stored turn takes {stored * 1e6:F0} µs of the processor, a bare row {written * 1e6:F0} µs: {stored / written:F2} x{(round < ForWarmth ? " (not warm yet)" : "")}");
        }

        double ratio = allStored / allWritten;
        Console.WriteLine($"A stored turn takes {ratio:F2} x the processor time of a bare row, goal 2.00 x{(ratio > 2 ? "   MISSED" : "")}");
        services.Kill();
        bare.Kill();
        services.WaitForExit();
        bare.WaitForExit();
        Directory.Delete(folder, recursive: true);
    }

    private static Process Start(out string firstLine, params string[] words)
    {
        var start = ThisProgram.With(words);
        start.RedirectStandardInput = true;
        start.Environment["RequestSigningKey"] = LoadPlayer.SigningKey;

        // As the services run on their own, some minutes after their start: all code is compiled for good.
        start.Environment["DOTNET_TieredCompilation"] = "0";
        start.Environment["DOTNET_ReadyToRun"] = "0";
        var process = Process.Start(start)!;
        firstLine = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException($"\"{words[0]}\" has not started");
        return process;
    }

    /// <summary>Seconds of the processor for one request, when all players send theirs at the same time.</summary>
    private static async Task<double> TimeOf(Process server, Func<int, int, Task> post)
    {
        double before = ProcessorTime.SecondsOf(server);
        await Task.WhenAll(Enumerable.Range(0, Players).Select(async player =>
        {
            for (int turn = 0; turn < TurnsPerMatch; turn++)
            {
                await post(player, turn);
            }
        }));
        return (ProcessorTime.SecondsOf(server) - before) / (Players * TurnsPerMatch);
    }
}
