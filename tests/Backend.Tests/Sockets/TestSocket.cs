/*
 * Wraps a ClientWebSocket the way the game's message connection uses it, for tests that need to
 * send commands and wait for replies. Open connects with the player's session token and waits for
 * a first answer, Send wraps a command in its envelope, and Hear reads on until a fitting message
 * arrives. Reading is limited by a common time span, so a missing message fails the test instead
 * of blocking it. Messages that don't fit are dropped, so calls to Hear must follow the order of
 * arrival.
 */
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>The connection through which a player's game receives messages.</summary>
internal sealed class TestSocket : IDisposable
{
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(10);
    private readonly ClientWebSocket _socket = new();

    /// <param name="hasRoom">False for a tiny receive buffer, so that unread messages soon block the connection.</param>
    public static async Task<TestSocket> Open(TestPlayer player, bool hasRoom = true)
    {
        var socket = new TestSocket();
        using var patience = new CancellationTokenSource(_patience);
        // The connection is made by hand only because the size of the receive buffer has to be set
        // on the raw socket.
        using var connection = new HttpMessageInvoker(new SocketsHttpHandler
        {
            ConnectCallback = async (context, end) =>
            {
                var line = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
                // Must happen before connecting, as TCP agrees on its window scaling then. With
                // room, the size is just set to its present value.
                line.ReceiveBufferSize = hasRoom ? line.ReceiveBufferSize : 4096;
                await line.ConnectAsync(context.DnsEndPoint, end);
                // The stream owns the socket, so closing the connection also frees the socket.
                return new NetworkStream(line, ownsSocket: true);
            },
        });
        await socket._socket.ConnectAsync(AddressOf(player), connection, patience.Token);

        // The connection opens before the services have registered it. They only respond afterwards.
        await socket.Send("RegisterForPresence", new() { ["PersonsOfInterest"] = Array.Empty<long>() });
        await socket.Hear("PresenceResponse");
        return socket;
    }

    /// <summary>
    /// The address comes from the reply to the player's entrance, and "ws" is appended directly, so
    /// it must already end with its separator. A null token means the current session's, while an
    /// empty one is kept.
    /// </summary>
    public static Uri AddressOf(TestPlayer player, string? token = null) =>
        new(player.Entrance.RawResponse.SafeGetDict("Chat")!.SafeGetString("ChatUrl") + "ws?token=" + (token ?? player.Game.Accounts.GameSessionToken));

    /// <summary>
    /// Sends the text as one complete message. There is no time limit, so a caller that floods the
    /// line must not simply await it.
    /// </summary>
    public Task Send(string frame) => _socket.SendAsync(Encoding.UTF8.GetBytes(frame), WebSocketMessageType.Text, true, CancellationToken.None);

    /// <summary>
    /// The payload is JSON text inside the JSON envelope, so it is written twice. Hear undoes the
    /// same nesting.
    /// </summary>
    public Task Send(string commandType, Dictionary<string, object?> payload) => Send(Json.Write(new Dictionary<string, object?>
    {
        ["RequestId"] = "request",
        ["Scope"] = "Self",
        ["Target"] = "",
        ["CommandType"] = commandType,
        ["Payload"] = Json.Write(payload),
        ["SentOn"] = 1,
    }));

    /// <summary>Returns the payload of the next matching message of a type.</summary>
    public async Task<Dictionary<string, object?>> Hear(string messageType, Func<Dictionary<string, object?>, bool>? fits = null)
    {
        // The ten seconds cover the whole search, not each message. When they are over, the read
        // is cancelled and throws.
        using var patience = new CancellationTokenSource(_patience);
        // A message has to fit into these 65,536 bytes with all its parts.
        byte[] buffer = new byte[1 << 16];
        while (true)
        {
            int length = 0;
            ValueWebSocketReceiveResult part;
            do
            {
                // A message may arrive in several parts, so each is written behind the previous
                // ones and the text is decoded only when complete. Decoding single parts could
                // split a character.
                part = await _socket.ReceiveAsync(buffer.AsMemory(length), patience.Token);
                length += part.Count;
                Assert.True(part.MessageType != WebSocketMessageType.Close, "The services closed the line");
            }
            while (!part.EndOfMessage);
            var message = Json.ReadObject(Encoding.UTF8.GetString(buffer, 0, length))!;
            var payload = Json.ReadObject(message.SafeGetString("Payload"))!;
            // Without a filter the comparison yields null, which differs from false, so the type
            // alone decides.
            if (message.SafeGetString("MessageType") == messageType && fits?.Invoke(payload) != false)
            {
                return payload;
            }
        }
    }

    /// <summary>
    /// Waits for the message about one match and skips those about others, as the id is part of the
    /// filter.
    /// </summary>
    public Task<Dictionary<string, object?>> HearOfMatch(string matchId) =>
        Hear("NewMessage", message => message.SafeGetString("Subject") == "Match" && message.SafeGetString("GameMetaData") == matchId);

    /// <summary>Completes when the services close the connection.</summary>
    public async Task WaitForEnd()
    {
        using var patience = new CancellationTokenSource(_patience);
        byte[] buffer = new byte[1 << 16];
        try
        {
            // Discards whatever still arrives before the end. If the services keep the line open,
            // the cancellation isn't caught below and fails the test.
            while ((await _socket.ReceiveAsync(buffer.AsMemory(), patience.Token)).MessageType != WebSocketMessageType.Close)
            {
            }
        }
        catch (WebSocketException)
        {
            // The connection was aborted without a closing handshake.
        }
    }

    /// <summary>
    /// Drops the connection without a closing handshake, as if the game had vanished.
    /// </summary>
    public void Dispose() => _socket.Dispose();
}
