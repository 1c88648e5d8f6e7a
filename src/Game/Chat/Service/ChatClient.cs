using System.Net.WebSockets;
using System.Text;

namespace Studio.Game;

/// <summary>
/// The web socket connection to the services, for requests and for messages that the services send by themselves. It reconnects whenever the
/// connection is lost, and queues commands meanwhile.
/// </summary>
/// <param name="address">Contains the player's token, so it must never be logged.</param>
/// <param name="heard">Called for each message, including answers.</param>
public sealed class ChatClient(Uri address, Action<ServerChatEnvelope> heard)
{
    private const double ReconnectSeconds = 10;
    private const double PingSeconds = 90;
    private const double AnswerSeconds = 10;

    /// <summary>Timeout for opening the connection, before the next attempt.</summary>
    private const double OpeningSeconds = 30;
    private const int LargestFrame = 1 << 22;

    private static readonly Logger _log = Logger.For<ChatClient>();

    private readonly Dictionary<string, TaskCompletionSource<ServerChatEnvelope?>> _pendingRequests = [];
    private readonly Queue<ChatCommand> _queuedChatCommands = [];

    /// <summary>
    /// Room commands sent since the services last answered a ping. They may be lost with the connection, so they are sent again after a reconnect.
    /// The services ignore duplicates.
    /// </summary>
    private readonly List<ChatCommand> _unproven = [];

    private readonly CancellationTokenSource _end = new();
    private WebSocket? _socket;
    private Task _sending = Task.CompletedTask;

    public event Action? Opened;

    public event Action? Closed;

    /// <summary>Raised when the services refuse the connection, because the player is signed out or plays on another device.</summary>
    public event Action? Refused;

    /// <summary>Raised with the latency of a ping and the number of players online.</summary>
    public event Action<TimeSpan, int>? Ponged;

    public bool IsConnected { get; private set; }

    /// <summary>Opens the connection and keeps it open until <see cref="Close"/>.</summary>
    public async Task Run()
    {
        while (!_end.IsCancellationRequested)
        {
            double start = GameApp.Current.Clock.RealTime;
            try
            {
                using var socket = await Open();
                await Listen(socket);
            }
            catch (WebSocketException e) when (e.WebSocketErrorCode == WebSocketError.NotAWebSocket)
            {
                if (!_end.IsCancellationRequested)
                {
                    Refused?.Invoke();
                }
            }
            catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException or HttpRequestException or ObjectDisposedException)
            {
                _log.Info($"Lost the connection to the services: {e.GetType().Name}");
            }

            Lose();
            // If the connection was open for a while, the client reconnects at once.
            double rest = start + ReconnectSeconds - GameApp.Current.Clock.RealTime;
            if (rest > 0 && !_end.IsCancellationRequested)
            {
                await GameApp.Current.Waits.Seconds(rest);
            }
        }
    }

    /// <summary>Closes the connection for good. Messages that haven't been handled yet are lost.</summary>
    public void Close()
    {
        _end.Cancel();
        _socket?.Abort();
    }

    /// <summary>Sends a command, or queues it until the connection is open.</summary>
    public void PostCommand(ChatCommand command)
    {
        if (!IsConnected)
        {
            _queuedChatCommands.Enqueue(command);
            return;
        }

        if (command.Scope == "Room")
        {
            _unproven.Add(command);
        }

        _sending = SendAfter(_sending, _socket!, command.Serialize());
    }

    /// <summary>Sends a command and returns the answer, or null after a timeout.</summary>
    public async Task<ServerChatEnvelope?> PostRequest(ChatCommand command)
    {
        var answer = _pendingRequests[command.RequestId] = new(TaskCreationOptions.RunContinuationsAsynchronously);
        PostCommand(command);
        try
        {
            return await GameApp.Current.Waits.AtMost(AnswerSeconds, answer.Task) ? await answer.Task : null;
        }
        finally
        {
            _pendingRequests.Remove(command.RequestId);
        }
    }

    /// <summary>
    /// Checks with a ping that the connection works and that earlier commands have arrived. A connection can break unnoticed, especially while a
    /// device sleeps. If there is no answer, the client reconnects.
    /// </summary>
    public async Task<bool> Check()
    {
        if (_socket is not { } socket)
        {
            return false;
        }

        List<ChatCommand> earlier = [.. _unproven];
        double start = GameApp.Current.Clock.RealTime;
        if (await PostRequest(new("Ping", "Self")) is { MessageType: "Pong" } pong)
        {
            _unproven.RemoveAll(earlier.Contains);
            Ponged?.Invoke(TimeSpan.FromSeconds(GameApp.Current.Clock.RealTime - start), pong.Payload.SafeGetInt("CCU"));
            return true;
        }

        socket.Abort();
        return false;
    }

    private async Task<WebSocket> Open()
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(_end.Token);
        var opening = GameApp.Current.OpenSocket(address, patience.Token);
        if (await Task.WhenAny(opening, GameApp.Current.Waits.Seconds(OpeningSeconds)) != opening)
        {
            await patience.CancelAsync();
        }

        return await opening;
    }

    private async Task SendAfter(Task earlier, WebSocket socket, string frame)
    {
        await earlier;
        try
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(frame), WebSocketMessageType.Text, endOfMessage: true, _end.Token);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException)
        {
            // The receiving side fails too, and reconnects.
        }
    }

    private async Task Listen(WebSocket socket)
    {
        _socket = socket;
        // A pending send on the old connection mustn't block this one.
        _sending = Task.CompletedTask;
        IsConnected = true;
        // Rooms must be joined before any other command is sent.
        Opened?.Invoke();
        List<ChatCommand> waiting = [.. _unproven, .. _queuedChatCommands];
        _unproven.Clear();
        _queuedChatCommands.Clear();
        waiting.ForEach(PostCommand);

        Ping(socket).WrapErrors();
        byte[] buffer = new byte[16 * 1024];
        using var frame = new MemoryStream();
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(), _end.Token);
            if (part.MessageType == WebSocketMessageType.Close || _end.IsCancellationRequested)
            {
                return;
            }

            frame.Write(buffer, 0, part.Count);
            if (frame.Length > LargestFrame)
            {
                _log.Warn("Closing the connection: a message from the services exceeds the size limit");
                return;
            }

            if (part.EndOfMessage)
            {
                Hear(Encoding.UTF8.GetString(frame.GetBuffer(), 0, (int)frame.Length));
                frame.SetLength(0);
            }
        }
    }

    private void Hear(string text)
    {
        if (ServerChatEnvelope.Parse(text) is not { } message)
        {
            return;
        }

        if (_pendingRequests.TryGetValue(message.RequestId, out var request))
        {
            request.TrySetResult(message);
        }

        try
        {
            heard(message);
        }
        catch (Exception e)
        {
            _log.Error($"Failed to handle a message of type {message.MessageType}: {e}");
        }
    }

    private async Task Ping(WebSocket socket)
    {
        while (_socket == socket)
        {
            await Check();
            await GameApp.Current.Waits.Seconds(PingSeconds);
        }
    }

    private void Lose()
    {
        _socket = null;
        if (IsConnected)
        {
            IsConnected = false;
            Closed?.Invoke();
        }
    }
}
