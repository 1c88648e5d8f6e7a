using System.Net.WebSockets;
using System.Text;

namespace Studio.Game;

/// <summary>
/// The line over which the services reach the game: it asks and hears over one web socket, opens it anew whenever it is lost, and keeps
/// what can't be said meanwhile.
/// </summary>
/// <param name="address">Holds the player's token: it is never logged.</param>
/// <param name="heard">Takes each message, answers too.</param>
public sealed class ChatClient(Uri address, Action<ServerChatEnvelope> heard)
{
    private const double ReconnectSeconds = 10;
    private const double PingSeconds = 90;
    private const double AnswerSeconds = 10;

    /// <summary>How long the services can take to open the line before it is tried anew.</summary>
    private const double OpeningSeconds = 30;
    private const int LargestFrame = 1 << 22;

    private static readonly Logger _log = Logger.For<ChatClient>();

    private readonly Dictionary<string, TaskCompletionSource<ServerChatEnvelope?>> _pendingRequests = [];
    private readonly Queue<ChatCommand> _queuedChatCommands = [];

    /// <summary>
    /// What was said in rooms since the services last answered. It may be lost with the line, so it is said again on the next one:
    /// each message counts once.
    /// </summary>
    private readonly List<ChatCommand> _unproven = [];

    private readonly CancellationTokenSource _end = new();
    private WebSocket? _socket;
    private Task _sending = Task.CompletedTask;

    public event Action? Opened;

    public event Action? Closed;

    /// <summary>The services don't let this game hear any more: the player is signed out, or plays elsewhere.</summary>
    public event Action? Refused;

    /// <summary>How long the services took to answer, and how many players they see.</summary>
    public event Action<TimeSpan, int>? Ponged;

    public bool IsConnected { get; private set; }

    /// <summary>Opens the line and keeps it open until <see cref="Close"/>.</summary>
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
                _log.Info($"The line to the services is lost: {e.GetType().Name}");
            }

            Lose();
            // A line that was open for a while is opened anew at once.
            double rest = start + ReconnectSeconds - GameApp.Current.Clock.RealTime;
            if (rest > 0 && !_end.IsCancellationRequested)
            {
                await GameApp.Current.Waits.Seconds(rest);
            }
        }
    }

    /// <summary>Ends the line for good. What it has brought and nobody has heard yet is lost with it.</summary>
    public void Close()
    {
        _end.Cancel();
        _socket?.Abort();
    }

    /// <summary>Says something now, or as soon as the line is open.</summary>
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

    /// <summary>Asks, and gives the answer; null when none comes in time.</summary>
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
    /// Asks whether the services still hear, and have taken in what was said before. A line can die without a word, above all while a
    /// device sleeps: then it is opened anew.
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
            // The receiving side notices too, and opens the line anew.
        }
    }

    private async Task Listen(WebSocket socket)
    {
        _socket = socket;
        // What hangs on the line before holds up nothing on this one.
        _sending = Task.CompletedTask;
        IsConnected = true;
        // Rooms are joined before anything else is said.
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
                _log.Warn("The services say more than the game can hear");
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
            _log.Error($"A message of the kind {message.MessageType} could not be taken in: {e}");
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
