/*
 * Answers web socket commands in memory, without a network. SendAsync parses a command and, for a
 * room join or a ping, queues a reply in an unbounded channel; ReceiveAsync waits on that channel
 * and hands over one reply per call. The channel is the only link between the two, and Abort or
 * Dispose completes it.
 */
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading.Channels;

namespace Studio.Gallery;

/// <summary>A fake web socket connection to services with a single chat room and its messages.</summary>
internal sealed class SampleLine(JsonObject room) : WebSocket
{
    private readonly Channel<byte[]> _answers = Channel.CreateUnbounded<byte[]>();

    public override WebSocketCloseStatus? CloseStatus => null;

    public override string? CloseStatusDescription => null;

    public override WebSocketState State => WebSocketState.Open;

    public override string? SubProtocol => null;

    public override void Abort() => _answers.Writer.TryComplete();

    public override Task CloseAsync(WebSocketCloseStatus closeStatus, string? statusDescription, CancellationToken cancellationToken) => Task.CompletedTask;

    public override Task CloseOutputAsync(WebSocketCloseStatus closeStatus, string? statusDescription, CancellationToken cancellationToken) => Task.CompletedTask;

    public override void Dispose() => Abort();

    public override async Task<WebSocketReceiveResult> ReceiveAsync(ArraySegment<byte> buffer, CancellationToken cancellationToken)
    {
        // Waits until a reply is queued. Once the channel is completed and empty, this throws a
        // ChannelClosedException, which ends a pending receive.
        byte[] frame = await _answers.Reader.ReadAsync(cancellationToken);
        // Throws if the buffer is shorter than the reply, because a reply is never split over
        // several receives.
        frame.CopyTo(buffer.AsSpan());
        return new(frame.Length, WebSocketMessageType.Text, endOfMessage: true);
    }

    public override Task SendAsync(ArraySegment<byte> buffer, WebSocketMessageType messageType, bool endOfMessage, CancellationToken cancellationToken)
    {
        var command = JsonNode.Parse(Encoding.UTF8.GetString(buffer))!;
        string type = (string)command["CommandType"]!;
        if (type is "JoinRoom" or "Ping")
        {
            // The payload is a string that itself contains JSON. The RequestId is copied from the
            // command, so the caller can match the reply to it.
            _answers.Writer.TryWrite(JsonSerializer.SerializeToUtf8Bytes(new
            {
                MessageType = type == "Ping" ? "Pong" : "RoomJoinResult",
                RequestId = (string)command["RequestId"]!,
                Payload = type == "Ping" ? "{}" : room.ToJsonString(),
            }));
        }

        return Task.CompletedTask;
    }
}
