using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;
using Studio.Backend;

namespace Studio.Benchmarks;

/// <summary>
/// Measures the processor time of storing a turn, compared with a plain endpoint for the same requests. That endpoint checks the signature, reads the
/// request, looks at the stored row, replaces it and returns it. Each runs in its own process, so that the simulated players' time isn't counted.
/// <para>
/// An endpoint that only writes a row, without reading it or returning anything, takes 45 µs, and the plain endpoint 75 µs. A goal of twice the
/// former would leave a turn just 15 µs for the player's session and all rules of the game, so it isn't a useful yardstick.
/// </para>
/// </summary>
internal static class TurnCost
{
    private const string PlainWord = "--plain";
    private static readonly int _players = Bench.Many(200);
    private const int TurnsPerMatch = 14;
    private const int ForWarmth = 6;
    private static readonly int _rounds = Bench.Many(15);

    /// <summary>Runs the plain endpoint if the arguments ask for it.</summary>
    public static async Task<bool> Run(string[] args)
    {
        if (args is not [PlainWord, string folder])
        {
            return false;
        }

        await using var app = BackendApp.Create("--urls=http://127.0.0.1:0", "--DataFolder=" + folder, "--Logging:LogLevel:Default=Error");
        var database = app.Services.GetRequiredService<Database>();
        await database.Change(connection =>
        {
            using var create = connection.CreateCommand();
            create.CommandText = "CREATE TABLE IF NOT EXISTS rows (id TEXT PRIMARY KEY, body TEXT NOT NULL)";
            create.ExecuteNonQuery();
        });
        SqliteCommand? find = null;
        SqliteCommand? insert = null;
        byte[] key = Encoding.ASCII.GetBytes(":" + LoadPlayer.SigningKey);
        app.MapPost("/plain/Social", async context =>
        {
            using var body = new MemoryStream();
            await context.Request.Body.CopyToAsync(body);
            int length = (int)body.Length;
            body.Write(key);
            if (Convert.ToHexString(MD5.HashData(body.GetBuffer().AsSpan(0, length + key.Length))) != context.Request.Headers["Session-Id"])
            {
                context.Response.StatusCode = StatusCodes.Status400BadRequest;
                return;
            }

            using var json = JsonDocument.Parse(body.GetBuffer().AsMemory(0, length));
            string id = json.RootElement.GetProperty("MatchId").GetString()!;
            string record = json.RootElement.GetProperty("SerializedGameState").GetString()!;
            bool isNew = await database.Change(connection =>
            {
                find ??= new SqliteCommand("SELECT body FROM rows WHERE id = $id", connection) { Parameters = { new("$id", "") } };
                insert ??= new SqliteCommand("INSERT OR REPLACE INTO rows VALUES ($id, $body)", connection) { Parameters = { new("$id", ""), new("$body", "") } };
                using var current = connection.CreateCommand();
                find.Transaction = insert.Transaction = current.Transaction;
                find.Parameters[0].Value = id;
                bool isNew = find.ExecuteScalar() as string != record;
                insert.Parameters[0].Value = id;
                insert.Parameters[1].Value = record;
                insert.ExecuteNonQuery();
                return isNew;
            });
            await context.Response.WriteAsJsonAsync(new Dictionary<string, object> { ["Successful"] = true, ["IsNew"] = isNew, ["UniqueId"] = id, ["SerializedGameState"] = record });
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
            players = await LoadPlayer.Enter(client, backend, _players);
            foreach (var player in players)
            {
                var queue = new Queue<byte[]>();
                for (int match = 0; match < _rounds; match++)
                {
                    (await player.OpenMatch(TurnsPerMatch)).ForEach(queue.Enqueue);
                }

                turns.Add(queue);
            }
        }

        using var services = Start(out _, MatchTrial.ServeWord, folder, address);
        using var plain = Start(out string plainAddress, PlainWord, Path.Combine(folder, "plain"));
        var (allStored, allWritten) = (0.0, 0.0);
        for (int round = 0; round < _rounds; round++)
        {
            var bodies = turns.ConvertAll(queue => Enumerable.Range(0, TurnsPerMatch).Select(_ => queue.Dequeue()).ToList());
            double stored = await TimeOf(services, (player, turn) => players[player].Post("Match/PassTurn", bodies[player][turn]));
            double written = await TimeOf(plain, (player, turn) => players[player].At(plainAddress + "/plain").Post("Match/PassTurn", bodies[player][turn]));
            if (round >= ForWarmth)
            {
                allStored += stored;
                allWritten += written;
            }

            Console.WriteLine($"  a stored turn takes {stored * 1e6:F0} µs of CPU time, a plain endpoint {written * 1e6:F0} µs: {stored / written:F2} x{(round < ForWarmth ? " (not warm yet)" : "")}");
        }

        double ratio = allStored / allWritten;
        Console.WriteLine($"A stored turn takes {ratio:F2} x the CPU time of a plain endpoint, goal 2.00 x{(ratio > 2 ? "   MISSED" : "")}");
        services.Kill();
        plain.Kill();
        services.WaitForExit();
        plain.WaitForExit();
        Directory.Delete(folder, recursive: true);
    }

    private static Process Start(out string firstLine, params string[] words)
    {
        var start = ThisProgram.With(words);
        start.RedirectStandardInput = true;
        start.Environment["RequestSigningKey"] = LoadPlayer.SigningKey;

        // Compile all code fully at once, since services that have been running for some minutes are fully optimised, too.
        start.Environment["DOTNET_TieredCompilation"] = "0";
        start.Environment["DOTNET_ReadyToRun"] = "0";
        var process = Process.Start(start)!;
        firstLine = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException($"\"{words[0]}\" has not started");
        return process;
    }

    /// <summary>Returns the processor time in seconds for one request, while all players send theirs at the same time.</summary>
    private static async Task<double> TimeOf(Process server, Func<int, int, Task> post)
    {
        double before = ProcessorTime.SecondsOf(server);
        await Task.WhenAll(Enumerable.Range(0, _players).Select(async player =>
        {
            for (int turn = 0; turn < TurnsPerMatch; turn++)
            {
                await post(player, turn);
            }
        }));
        return (ProcessorTime.SecondsOf(server) - before) / (_players * TurnsPerMatch);
    }
}
