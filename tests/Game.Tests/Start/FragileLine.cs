using System.Net.WebSockets;

namespace Studio.Game.Tests;

/// <summary>A web socket that can go dead without a word, as they do while a device sleeps.</summary>
internal sealed class FragileLine(WebSocket line) : WebSocket
{
    /// <summary>What comes from now on is lost.</summary>
    public bool IsDead { get; set; }

    /// <summary>What is sent from now on hangs.</summary>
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
