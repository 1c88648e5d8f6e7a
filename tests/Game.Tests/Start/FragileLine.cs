using System.Net.WebSockets;

namespace Studio.Game.Tests;

/// <summary>A web socket that can die without an error, as happens while a device sleeps.</summary>
internal sealed class FragileLine(WebSocket line) : WebSocket
{
    /// <summary>True to drop all messages received from now on.</summary>
    public bool IsDead { get; set; }

    /// <summary>True to let all messages sent from now on hang.</summary>
    public bool IsStuck { get; set; }

    public override WebSocketCloseStatus? CloseStatus => line.CloseStatus;

    public override string? CloseStatusDescription => line.CloseStatusDescription;

    public override WebSocketState State => line.State;

    public override string? SubProtocol => line.SubProtocol;

    public override void Abort() => line.Abort();

    public override Task CloseAsync(WebSocketCloseStatus closeStatus, string? statusDescription, CancellationToken cancellationToken) =>
        line.CloseAsync(closeStatus, statusDescription, cancellationToken);

    public override Task CloseOutputAsync(WebSocketCloseStatus closeStatus, string? statusDescription, CancellationToken cancellationToken) =>
        line.CloseOutputAsync(closeStatus, statusDescription, cancellationToken);

    public override void Dispose() => line.Dispose();

    public override async Task<WebSocketReceiveResult> ReceiveAsync(ArraySegment<byte> buffer, CancellationToken cancellationToken)
    {
        WebSocketReceiveResult part;
        do
        {
            part = await line.ReceiveAsync(buffer, cancellationToken);
        }
        while (IsDead);

        return part;
    }

    public override Task SendAsync(ArraySegment<byte> buffer, WebSocketMessageType messageType, bool endOfMessage, CancellationToken cancellationToken) =>
        IsStuck ? new TaskCompletionSource().Task : line.SendAsync(buffer, messageType, endOfMessage, cancellationToken);
}
