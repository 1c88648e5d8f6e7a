/*
 * Simulates players by sending signed requests straight to the services, without running a game.
 * Enter opens the sessions inside the backend and sends each player's first request. Write builds
 * a body that carries the session's tokens, and Post signs and sends it, so bodies can be prepared
 * ahead of a measurement. OpenMatch uses both to start a match and returns the bodies for later
 * calls of Post.
 */
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;
using Studio.Backend;
using Studio.Game;

namespace Studio.Benchmarks;

/// <summary>A player who only sends requests to the social service, with as little overhead as possible.</summary>
internal sealed class LoadPlayer(HttpClient client, string address, Session session, long id)
{
    public const string SigningKey = "benchmark";
    private static long _requests;

    public long Id => id;

    /// <summary>
    /// Cuts off only "http" and keeps the rest, so an https address turns into wss.
    /// </summary>
    public Uri SocketAddress => new($"ws{address["http".Length..]}/Chat/ws?token={session.GameToken}");

    /// <summary>Returns the same player as a client of another server.</summary>
    public LoadPlayer At(string otherAddress) => new(client, otherAddress, session, id);

    /// <summary>Creates players who have just started the game.</summary>
    public static async Task<List<LoadPlayer>> Enter(HttpClient client, RunningBackend backend, int count, long firstId = 500_000)
    {
        var sessions = (Sessions)backend.Services.GetService(typeof(Sessions))!;
        var players = new List<LoadPlayer>();
        // Works in batches of 100, which limits how many requests run at once: 250 players make
        // batches of 100, 100 and 50. TakeLast picks just the batch that was added last.
        foreach (long[] ids in Enumerable.Range(0, count).Select(i => firstId + i).Chunk(100))
        {
            players.AddRange(await Task.WhenAll(ids.Select(async id => new LoadPlayer(client, backend.Address, await sessions.Open(id, id), id))));
            await Task.WhenAll(players.TakeLast(ids.Length).Select(player => player.Post("Init", player.Write(("Language", "en-US"), ("ClientMeta", "{}")))));
        }

        return players;
    }

    /// <summary>Creates the body of a request.</summary>
    public byte[] Write(params (string Key, object? Value)[] arguments) => Encoding.UTF8.GetBytes(Json.Write(new Dictionary<string, object?>(
        arguments.Select(argument => KeyValuePair.Create(argument.Key, argument.Value)))
    {
        // These entries are set after the arguments are copied, so they replace an argument of the
        // same name. Two arguments with the same name make the constructor throw.
        ["GameSessionToken"] = session.GameToken,
        ["UserSessionToken"] = session.UserToken,
        ["AppId"] = 107,
    }));

    public async Task<byte[]> Post(string action, byte[] body)
    {
        string[] names = action.Split('/');
        // "Match/FindMatch" becomes "?Action=Match&MatchAction=FindMatch", while "Init" has only
        // the first part. The counter is shared by all players, so no two requests of this process
        // have the same number.
        string query = $"?Action={names[0]}{(names.Length > 1 ? $"&{names[0]}Action={names[1]}" : "")}&__cb={Interlocked.Increment(ref _requests)}";
        using var request = new HttpRequestMessage(HttpMethod.Post, address + "/Social" + query) { Content = new ByteArrayContent(body) };
        // The hash covers the exact bytes that are sent, so the body must not change after this.
        request.Headers.Add("Session-Id", Convert.ToHexString(MD5.HashData([.. body, .. Encoding.ASCII.GetBytes(":" + SigningKey)])));
        using var answer = await client.SendAsync(request);
        byte[] content = await answer.Content.ReadAsByteArrayAsync();
        // Searches the raw bytes instead of parsing the answer, to keep the overhead low. A good
        // status code alone isn't enough, and a space after the colon would count as a failure.
        return answer.IsSuccessStatusCode && content.AsSpan().IndexOf("\"Successful\":true"u8) >= 0
            ? content : throw new InvalidOperationException($"{action}: {answer.StatusCode} {Encoding.UTF8.GetString(content)[..Math.Min(content.Length, 300)]}");
    }

    /// <summary>Starts a match against a bot, and returns the request bodies for the player's turns.</summary>
    public async Task<List<byte[]>> OpenMatch(int turns)
    {
        var match = Json.ReadObject(Encoding.UTF8.GetString(await Post("Match/FindMatch", Write(("IsBotMatch", true)))))!.SafeGetDict("NewMatch")!;
        var record = new MatchGameState { MatchId = match.SafeGetString("UniqueId"), Mode = "classic" };
        record.Players.Add(match.SafeGetPidList("Players")!.Select(player => new MatchGamePlayer { PlayerId = player }));
        await Post("Match/StartMatch", Write(("MatchId", record.MatchId), ("SerializedGameState", Serialize(record))));
        // The bodies build on each other: the record grows by one turn and 50 points before each
        // is serialized, so the third holds three turns and 150 points. The list is filled at once
        // and in order, which these side effects rely on.
        return [.. Enumerable.Range(0, turns).Select(turn =>
        {
            var played = new MatchGameStateTurn { PlayerId = id, Score = 50, PlayedAt = new() { Seconds = 1_700_000_000 + turn }, Boards = { new RoundBoardState() } };
            played.Boards[0].Rows.Add(Enumerable.Range(0, 4).Select(_ => new RoundBoardRowState { Dice = { 1, 5, 5 } }));
            record.Turns.Add(played);
            record.Players[0].Score += 50;
            return Write(("MatchId", record.MatchId), ("SerializedGameState", Serialize(record)), ("NotYourTurnIsSuccess", true));
        })];
    }

    public async Task<ClientWebSocket> Listen()
    {
        var socket = new ClientWebSocket();
        await socket.ConnectAsync(SocketAddress, CancellationToken.None);
        return socket;
    }

    /// <summary>
    /// The record is encoded as JSON here and once more as a value in Write.
    /// </summary>
    private static string Serialize(MatchGameState record) => Json.Write(JsonFormatter.Default.Format(record));
}
