using System.Net.Sockets;
using System.Text;

namespace Studio.Backend.Tests;

/// <summary>Strangers open connections and never finish a request.</summary>
public sealed class ConnectionTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("connections-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task Idle_connections_are_closed_to_make_room_for_active_ones()
    {
        await using var services = await BackendApp.Start(_folder, settings: ["--Connections=80"]);
        var address = new Uri(services.Address);
        using var ana = await TestPlayer.Enter(services.Address);
        using var line = await TestSocket.Open(ana);
        var lines = new List<TcpClient>();
        for (int i = 0; i < 200; i++)
        {
            var idle = new TcpClient();
            lines.Add(idle);
            await idle.ConnectAsync(address.Host, address.Port);
            await idle.GetStream().WriteAsync(Encoding.ASCII.GetBytes("GET /Discover HTTP/1.1\r\nHost: x\r\nX-More: "));
        }

        // Others with the same address can still connect, and no active connection is closed.
        using var ben = await TestPlayer.Enter(services.Address);
        Assert.True(ben.Entrance.Successful);
        var match = await ben.Challenge(ana.Id);
        await line.HearOfMatch((string)match["UniqueId"]!);
        Assert.InRange((await Task.WhenAll(lines.Select(HasEnded))).Count(hasEnded => hasEnded), 160, 199);
        lines.ForEach(idle => idle.Dispose());
    }

    /// <summary>The handshake takes a while on a distant connection.</summary>
    [Fact]
    public async Task A_new_connection_can_still_send_its_first_request_while_others_keep_connecting()
    {
        await using var services = await BackendApp.Start(_folder, settings: ["--Connections=80"]);
        var address = new Uri(services.Address);
        var lines = new List<TcpClient>();
        for (int i = 0; i < 60; i++)
        {
            await Ask(await Connect());
        }

        var late = await Connect();
        for (int i = 0; i < 10; i++)
        {
            await Ask(await Connect());
        }

        Assert.True(await Ask(late) > 0);
        lines.ForEach(line => line.Dispose());

        async Task<TcpClient> Connect()
        {
            var line = new TcpClient();
            lines.Add(line);
            await line.ConnectAsync(address.Host, address.Port);
            return line;
        }

        static async Task<int> Ask(TcpClient line)
        {
            await line.GetStream().WriteAsync("GET /Id HTTP/1.1\r\nHost: x\r\n\r\n"u8.ToArray());
            return await line.GetStream().ReadAsync(new byte[1000]);
        }
    }

    private static async Task<bool> HasEnded(TcpClient line)
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        try
        {
            return await line.GetStream().ReadAsync(new byte[1], patience.Token) == 0;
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
