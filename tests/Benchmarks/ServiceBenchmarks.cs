/*
 * Measures the backend under load over real HTTP and web sockets. Each benchmark hands its
 * measurement to Run, which starts a fresh backend in a temporary folder, waits for the
 * measurement and then removes both. Inside, LoadPlayer signs players in and prepares request
 * bodies before the clock starts, so that only the requests are timed. Where the measurement is a
 * ratio, a cheaper request or a bare echo on the same machine serves as the yardstick.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Studio.Backend;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>
/// Measures how many players one machine can serve. Players and services share the machine here, so only the ratios are meaningful.
/// </summary>
public static class ServiceBenchmarks
{
    private static readonly int _players = Bench.Many(100);
    private const int TurnsPerMatch = 14;

    /// <summary>All players store a turn at the same time. Each turn is on the disk before its response is sent.</summary>
    public static void StoreTurns() => Run(async (client, backend) =>
    {
        var players = await LoadPlayer.Enter(client, backend, _players);
        // Each queue belongs to the player at the same index. A turn can only be posted once, so
        // each measured call takes a new one; Dequeue throws when the matches opened here don't
        // cover all calls.
        var turns = new List<Queue<byte[]>>();
        foreach (var player in players)
        {
            var queue = new Queue<byte[]>();
            for (int match = 0; match < Bench.Many(20); match++)
            {
                (await player.OpenMatch(TurnsPerMatch)).ForEach(queue.Enqueue);
            }

            turns.Add(queue);
        }

        // Encoded in advance, so that the yardstick doesn't include building its body.
        var nothing = players.ConvertAll(player => player.Write(("PlayerIds", Array.Empty<long>())));
        Bench.Compare(
            $"Storing a turn of each of {_players} players", () => All(i => players[i].Post("Match/PassTurn", turns[i].Dequeue())),
            "POSTs that store nothing", () => All(i => players[i].Post("ResolveProfiles", nothing[i])), 5);
    });

    /// <summary>Counts the turns that are stored within a few seconds.</summary>
    public static void TurnsInASecond() => Run(async (client, backend) =>
    {
        int turnsEach = Bench.Many(20) * TurnsPerMatch;
        var players = await LoadPlayer.Enter(client, backend, _players);
        // WhenAll returns the results in the order of the players, so turns[i] fits players[i]
        // although the matches are opened concurrently.
        var turns = await Task.WhenAll(players.Select(async player =>
        {
            var bodies = new List<byte[]>();
            for (int match = 0; match < turnsEach / TurnsPerMatch; match++)
            {
                bodies.AddRange(await player.OpenMatch(TurnsPerMatch));
            }

            return bodies;
        }));
        long start = Stopwatch.GetTimestamp();
        // Each player waits for a response before sending the next turn, while the players run
        // side by side. With 100 players, at most 100 requests are open at once.
        await Task.WhenAll(players.Select(async (player, i) =>
        {
            foreach (byte[] turn in turns[i])
            {
                await player.Post("Match/PassTurn", turn);
            }
        }));
        // For example, 100 players with 280 turns each who need 10 seconds give 2,800 turns a
        // second.
        Console.WriteLine($"{_players} players store {_players * turnsEach / Stopwatch.GetElapsedTime(start).TotalSeconds:F0} turns a second");
    });

    /// <inheritdoc cref="TurnCost"/>
    public static void ProcessorTimeOfATurn() => TurnCost.Measure().Wait();

    /// <summary>
    /// Compares a refresh that returns ten matches with the unavoidable parts of it: a refresh for
    /// a player without matches, plus a download of equally many bytes.
    /// </summary>
    public static void RefreshTenMatches() => Run(async (client, backend) =>
    {
        var players = await LoadPlayer.Enter(client, backend, 2);
        var (player, newcomer) = (players[0], players[1]);
        for (int match = 0; match < 10; match++)
        {
            foreach (byte[] turn in await player.OpenMatch(TurnsPerMatch))
            {
                await player.Post("Match/PassTurn", turn);
            }
        }

        byte[] body = player.Write();
        byte[] nothing = newcomer.Write();
        byte[] answer = await player.Post("Match/RefreshMatches", body);
        // The answer itself becomes the file, so both sides of the comparison transfer the same
        // content.
        string save = await Store(client, backend, player, answer);
        Bench.Compare(
            $"A refresh of ten matches ({answer.Length / 1024} KB)", () => player.Post("Match/RefreshMatches", body).Wait(),
            "one without matches, and the same bytes from a file",
            () =>
            {
                newcomer.Post("Match/RefreshMatches", nothing).Wait();
                client.GetByteArrayAsync(save).Wait();
            },
            1.5, rounds: 301);
    });

    public static void Push() => Run(async (client, backend) =>
    {
        int sockets = Bench.Many(5000);
        var players = await LoadPlayer.Enter(client, backend, sockets);
        var lines = new List<ClientWebSocket>();
        // Connects 100 sockets at a time and waits for them before the next part. The order is
        // kept, so lines[i] is the socket of players[i].
        foreach (var part in players.Chunk(100))
        {
            lines.AddRange(await Task.WhenAll(part.Select(player => player.Listen())));
        }

        // The class is internal to the services.
        var type = typeof(BackendApp).Assembly.GetType("Studio.Backend.Pushes")!;
        // A delegate bound to the service keeps the cost of reflection out of the measured calls.
        // Its type must match the parameters of SendUpdate, or creating it throws.
        var push = type.GetMethod("SendUpdate")!.CreateDelegate<Action<string, string, IEnumerable<long>>>(backend.Services.GetService(type));
        await using var echo = await StartEcho();
        using var line = new ClientWebSocket();
        await line.ConnectAsync(new Uri(echo.Urls.Single().Replace("http", "ws")), CancellationToken.None);
        byte[] buffer = new byte[4096];
        // The size of the latest push is kept in length, so that the echo carries as many bytes as
        // the push did.
        int next = 0, length = 0;
        Bench.Compare(
            $"A push with {sockets} open sockets",
            () =>
            {
                // Goes round all players, so that successive pushes reach different sockets. With
                // 5,000 sockets it starts at 1, and 4999 is followed by 0.
                next = (next + 1) % sockets;
                push("Match", "match", [players[next].Id]);
                length = lines[next].ReceiveAsync(buffer, CancellationToken.None).Result.Count;
            },
            "a bare echo",
            () =>
            {
                line.SendAsync(buffer.AsMemory(0, length), WebSocketMessageType.Text, true, CancellationToken.None).AsTask().Wait();
                line.ReceiveAsync(buffer, CancellationToken.None).Wait();
            },
            2, rounds: 1001);
        // The echo server answers this close, which ends its loop before the server is disposed.
        await line.CloseAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
        lines.ForEach(socket => socket.Dispose());
    });

    /// <summary>
    /// Port 0 lets the system pick a free port, so the address can only be read from Urls after the
    /// start. The caller disposes the server.
    /// </summary>
    private static async Task<WebApplication> StartEcho()
    {
        var app = WebApplication.CreateSlimBuilder(["--urls=http://127.0.0.1:0", "--Logging:LogLevel:Default=Warning"]).Build();
        app.UseWebSockets();
        app.Run(async context =>
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            byte[] buffer = new byte[4096];
            // Returns each frame as one text message until the client sends a close frame.
            while (await socket.ReceiveAsync(buffer, CancellationToken.None) is { MessageType: not WebSocketMessageType.Close } frame)
            {
                await socket.SendAsync(buffer.AsMemory(0, frame.Count), WebSocketMessageType.Text, true, CancellationToken.None);
            }

            await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
        });
        await app.StartAsync();
        return app;
    }

    /// <summary>Stores bytes as a save, and returns the address to read them from.</summary>
    private static async Task<string> Store(HttpClient client, RunningBackend backend, LoadPlayer player, byte[] content)
    {
        // The action also serves as the request's ID, which is why the answer's addresses can be
        // looked up under "Post" and "Get" below.
        var wanted = new[] { "Post", "Get" }.Select(action => new Dictionary<string, object?>
        {
            ["Action"] = action,
            ["UrlRequestId"] = action,
            ["BlobName"] = "GameSave",
            ["BlobId"] = "PlayerState-1",
        });
        using var answer = await client.PostAsync(backend.Address + "/Storage?Action=GenerateSignedUrl", new ByteArrayContent(player.Write(("RequestedUrls", wanted))));
        var urls = Json.ReadObject(Encoding.UTF8.GetString(await answer.Content.ReadAsByteArrayAsync()))!.SafeGetDict("Urls")!;
        (await client.PutAsync(urls.SafeGetDict("Post")!.SafeGetString("FullUrl"), new ByteArrayContent(content))).EnsureSuccessStatusCode();
        return urls.SafeGetDict("Get")!.SafeGetString("FullUrl");
    }

    /// <summary>
    /// Starts the action for each player index and blocks until all are done, so a round lasts as
    /// long as its slowest player.
    /// </summary>
    private static void All(Func<int, Task> action) => Task.WaitAll(Enumerable.Range(0, _players).Select(action));

    private static void Run(Func<HttpClient, RunningBackend, Task> measure) => Task.Run(async () =>
    {
        string folder = Directory.CreateTempSubdirectory("zomper-services-").FullName;
        // All players share this client. With cookies on, one player's cookies would go out with
        // the requests of another.
        using var client = new HttpClient(new SocketsHttpHandler { UseCookies = false });
        // The block ends before the folder is deleted, so the backend has been disposed by then
        // and no longer uses its files.
        await using (var backend = await BackendApp.Start(folder, settings: ["--RequestSigningKey=" + LoadPlayer.SigningKey]))
        {
            await measure(client, backend);
        }

        Directory.Delete(folder, recursive: true);
    }).Wait();
}
