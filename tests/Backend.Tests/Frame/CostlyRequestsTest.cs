using System.Diagnostics;
using System.Net.Sockets;
using System.Text;
using Google.Protobuf;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>Strangers send as many expensive requests as they can, while others play.</summary>
public sealed class CostlyRequestsTest(TestBackend backend) : IClassFixture<TestBackend>
{
    private const int SaveBytes = 15_000_000;

    [Fact]
    public async Task Stalled_uploads_and_downloads_are_closed_to_make_room_for_other_players()
    {
        using var stranger = new TestGame(backend.Address);
        using var ana = new TestGame(backend.Address);
        var saves = await stranger.OpenSaves();
        Assert.True(await stranger.Do(() => saves.Save(TestGame.Blob, new byte[SaveBytes])));
        var (read, write) = (await Sign(SignedUrlAction.Get), await Sign(SignedUrlAction.Post));
        var lines = new List<TcpClient>();
        for (int i = 0; i < 12; i++)
        {
            // The last byte of the uploads is never sent, and the responses are never read.
            lines.Add(await Ask(i % 2 == 0 ? $"GET {read}" : $"PUT {write}", i % 2 * (SaveBytes - 1)));
        }

        var anas = await ana.OpenSaves();
        Assert.True(await ana.Do(() => anas.Save(TestGame.Blob, new byte[300_000])));
        Assert.Equal(300_000, (await ana.Do(() => anas.Fetch(TestGame.Blob))).State!.PayLoad.Length);
        Assert.InRange((await Task.WhenAll(lines.Select(HasEnded))).Count(hasEnded => hasEnded), 6, 9);
        lines.ForEach(line => line.Dispose());

        async Task<string> Sign(SignedUrlAction action) =>
            new Uri((await stranger.Do(() => stranger.Storage.GetSignedUrl(new(action, "GameSave", TestGame.Blob))))!.FullUrl).PathAndQuery;
    }

    /// <summary>All requests come from one address, as in a school.</summary>
    [Fact]
    public async Task Uploads_that_send_no_data_do_not_cut_off_a_slow_save()
    {
        using var stranger = new TestGame(backend.Address);
        using var ana = new TestGame(backend.Address);
        await stranger.OpenSaves();
        await ana.OpenSaves();
        string saved = await Sign(ana);
        var slow = await Ask($"PUT {saved}", 1_000_000);
        var lines = new List<TcpClient>();
        string announced = await Sign(stranger);
        for (int i = 0; i < 90; i++)
        {
            lines.Add(await Ask($"PUT {announced}"));
        }

        await slow.GetStream().WriteAsync(new byte[SaveBytes - 1_000_000]);
        byte[] answer = new byte[12];
        await slow.GetStream().ReadExactlyAsync(answer);
        Assert.Equal("HTTP/1.1 204", Encoding.ASCII.GetString(answer));
        lines.Append(slow).ToList().ForEach(line => line.Dispose());

        static async Task<string> Sign(TestGame game) =>
            new Uri((await game.Do(() => game.Storage.GetSignedUrl(new(SignedUrlAction.Post, "GameSave", TestGame.Blob))))!.FullUrl).PathAndQuery;
    }

    [Fact]
    public async Task Thirty_players_can_start_save_and_search_at_once_without_hitting_a_limit()
    {
        var players = await Task.WhenAll(Enumerable.Range(0, 30).Select(_ => Task.Run(() => TestPlayer.Enter(backend.Address))));
        Assert.All(players, player => Assert.True(player.Entrance.Successful));
        await Task.WhenAll(players.Select(player => Task.Run(async () =>
        {
            var saves = await player.Game.OpenSaves();
            Assert.True(await player.Game.Do(() => saves.Save(TestGame.Blob, new byte[300_000])));

            foreach (char letter in "player")
            {
                Assert.True((await player.Ask("Search/FindPlayer", ("Count", 20), ("QueryArgs", new Dictionary<string, object?> { ["SearchTerm"] = $"{letter}" }))).Successful);
            }

            player.Dispose();
        })));
    }

    [Fact]
    public async Task A_client_that_keeps_rejoining_a_room_without_reading_is_disconnected()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        var match = await ana.AskForMatch("Match/FindMatch", ("IsBotMatch", true));
        var pass = match.SafeGetDict("ChatRoomConfiguration")!;
        var room = new Dictionary<string, object?>(pass) { ["GameMeta"] = pass["GameMetaData"] };
        using var line = await TestSocket.Open(ana, hasRoom: false);
        await line.Send("JoinRoom", room);
        Assert.True((await line.Hear("RoomJoinResult")).SafeGetBool("Successful"));
        var words = new LocalizationBlob { Key = new() { Sheet = LocalizationSheet.General, Key = "greeting" }, Substitutions = { ["name"] = new() { Literal = new string('\u4e00', 3800) } } };
        for (int i = 0; i < 8; i++)
        {
            await line.Send("PostUserLocalizedTypedMessage", new()
            {
                ["Room"] = room["RoomId"],
                ["UniqueId"] = $"{i}",
                ["Text"] = "x",
                ["LocBlob"] = JsonFormatter.Default.Format(words),
                ["Persist"] = true,
            });
        }

        await line.Hear("NewMessage", message => message.SafeGetString("UniqueId") == "7");
        for (int i = 0; i < 160; i++)
        {
            await line.Send("JoinRoom", room);
        }

        using var ben = await TestPlayer.Enter(backend.Address);
        using var others = await TestSocket.Open(ben);
        do
        {
            await Task.Delay(20);
            await others.Send("RegisterForPresence", new() { ["PersonsOfInterest"] = new[] { ana.Id } });
        }
        while ((await others.Hear("PresenceResponse")).SafeGetPidList("OnlineUsers")!.Count > 0);
    }

    [Fact]
    public async Task A_huge_record_for_an_unknown_match_is_refused_quickly()
    {
        using var ana = await TestPlayer.Enter(backend.Address);
        string record = $$"""{"players":[{{Repeat(40_000)}}],"turns":[{{Repeat(40_000)}}]}""";
        var clock = Stopwatch.StartNew();
        Assert.Equal(90000, (await ana.Ask("Match/PassTurn", ("MatchId", "none"), ("SerializedGameState", Json.Write(record)))).ErrorCode);
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 2);

        static string Repeat(int count) => string.Join(',', Enumerable.Repeat("{}", count));
    }

    private async Task<TcpClient> Ask(string request, int sent = 0)
    {
        var address = new Uri(backend.Address);
        var line = new TcpClient { ReceiveBufferSize = 4096 };
        await line.ConnectAsync(address.Host, address.Port);
        await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"{request} HTTP/1.1\r\nHost: {address.Authority}\r\n{(request[0] == 'P' ? $"Content-Length: {SaveBytes}\r\n" : "")}\r\n"));
        try
        {
            await line.GetStream().WriteAsync(new byte[sent]);
        }
        catch (IOException)
        {
            // The services have aborted the connection because it was the slowest.
        }

        return line;
    }

    /// <summary>Returns true if the services have closed the connection.</summary>
    private static async Task<bool> HasEnded(TcpClient line)
    {
        byte[] part = new byte[1 << 16];
        long length = 0;
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        try
        {
            while (await line.GetStream().ReadAsync(part, patience.Token) is > 0 and var count)
            {
                length += count;
            }

            return true;
        }
        catch (IOException)
        {
            return true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
    }
}
