using System.Collections.Frozen;
using System.Diagnostics;
using System.Net.WebSockets;

namespace Studio.Backend;

/// <summary>
/// Accepts the connections through which the services send messages to open games. The address contains the player's token, so it must never be
/// logged.
/// </summary>
internal sealed class SocketEndpoint(Sessions sessions, Pushes pushes, IEnumerable<ISocketService> services, ILogger<SocketEndpoint> log)
{
    /// <summary>The path to which games add "ws" and their token.</summary>
    public const string Path = "/Chat/";

    private const double CommandsPerSecond = 20;
    private const double CommandsAtOnce = 300;

    /// <summary>For the rate limit, a command counts once more for each part of this length.</summary>
    private const int CommandBytes = 2 << 10;
    private bool _isProxyTold;
    private readonly FrozenDictionary<string, ISocketService> _services =
        services.SelectMany(service => service.CommandTypes.Select(type => KeyValuePair.Create(type, service))).ToFrozenDictionary();

    /// <summary>Returns the address for sockets, from the address at which the game has reached the services.</summary>
    public static string Locate(string address) => "ws" + address["http".Length..] + Path;

    public static void Map(WebApplication app)
    {
        app.UseWebSockets(new WebSocketOptions { KeepAliveInterval = TimeSpan.FromSeconds(30), KeepAliveTimeout = TimeSpan.FromSeconds(30) });
        app.MapGet(Path + "ws", (HttpContext context, SocketEndpoint endpoint) => endpoint.Open(context));
        app.Lifetime.ApplicationStarted.Register(() => app.Lifetime.ApplicationStopping.Register(app.Services.GetRequiredService<Pushes>().CloseAll));
    }

    private async Task Open(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            if (context.Request.Query.ContainsKey("token") && !Interlocked.Exchange(ref _isProxyTold, true))
            {
                log.LogWarning("Games get no live updates, because a proxy in front of the services doesn't forward the headers Upgrade and Connection");
            }

            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        string token = context.Request.Query["token"].ToString();
        if (sessions.FindForSocket(token) is not { } player)
        {
            context.Response.StatusCode = StatusCodes.Status401Unauthorized;
            return;
        }

        ConnectionRoom.NoteUse(context, isLasting: true);
        using var webSocket = await context.WebSockets.AcceptWebSocketAsync();
        using var socket = new PlayerSocket(player, webSocket);
        var sending = socket.SendAll();
        try
        {
            // Checks the session again: it may have been closed before this socket was registered, and so couldn't be closed with it.
            if (pushes.Add(socket) && sessions.FindForSocket(token) is not null)
            {
                await Each(service => service.Come(player));
                await Listen(socket);
            }
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException)
        {
            // The game has disconnected, or the services are closing the connection.
        }
        finally
        {
            if (pushes.Remove(socket))
            {
                await Each(service => service.Leave(player));
            }

            socket.Close();
            await sending;
        }
    }

    private async Task Listen(PlayerSocket socket)
    {
        double allowed = CommandsAtOnce;
        long last = Stopwatch.GetTimestamp();
        while (await socket.Receive() is { } frame && !socket.IsClosed)
        {
            long now = Stopwatch.GetTimestamp();
            allowed = Math.Min(CommandsAtOnce, allowed + Stopwatch.GetElapsedTime(last, now).TotalSeconds * CommandsPerSecond) - 1 - (frame.Length / CommandBytes);
            last = now;
            if (allowed < 0)
            {
                return;
            }

            if (SocketCommand.Read(socket.Player, frame) is { } command && _services.TryGetValue(command.Type, out var service))
            {
                await Answer(socket, service, command);
            }
        }
    }

    private async Task Answer(PlayerSocket socket, ISocketService service, SocketCommand command)
    {
        try
        {
            if (await service.Answer(command) is { } answer)
            {
                pushes.Answer(socket, answer with { RequestId = command.RequestId });
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            log.LogError(e, "A {Command} command failed", command.Type);
        }
    }

    private async Task Each(Func<ISocketService, Task> action)
    {
        foreach (var service in services)
        {
            try
            {
                await action(service);
            }
            catch (Exception e)
            {
                log.LogError(e, "A service failed to handle a player who connected or disconnected");
            }
        }
    }
}
