using System.Net.WebSockets;
using System.Threading.Channels;

namespace Studio.Backend;

/// <summary>The open connection to a player's game.</summary>
internal sealed class PlayerSocket(SessionOwner player, WebSocket socket) : IDisposable
{
    private const int MaxFrameBytes = 64 << 10;
    private const int MaxWaiting = 1000;

    /// <summary>Enough for the longest response, the history of a chat room.</summary>
    private const int MaxWaitingBytes = 2 << 20;
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan _betweenUpdates = TimeSpan.FromSeconds(1);

    /// <summary>The records about which the game has just been notified. The value is true if the record has changed again since.</summary>
    private readonly Dictionary<string, bool> _updates = [];
    private readonly Channel<byte[]> _waiting = Channel.CreateBounded<byte[]>(new BoundedChannelOptions(MaxWaiting) { SingleReader = true });
    private readonly CancellationTokenSource _end = new();
    private int _waitingBytes;

    /// <summary>
    /// The buffer for received data. It is small, because most frames are short, and thousands of connections are idle at the same time.
    /// </summary>
    private readonly byte[] _buffer = new byte[1 << 10];

    public SessionOwner Player => player;

    /// <summary>True if the connection is closed. Any further commands are ignored.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>
    /// Queues a frame. If the game doesn't receive its data, the connection is closed; after reconnecting, the game requests everything again.
    /// </summary>
    public void Send(byte[] frame)
    {
        int waiting = Interlocked.Add(ref _waitingBytes, frame.Length);
        if ((waiting > MaxWaitingBytes && waiting > frame.Length) || !_waiting.Writer.TryWrite(frame))
        {
            Close();
        }
    }

    /// <summary>Returns true if a notification about a record can be sent now.</summary>
    /// <param name="again">Called a moment later if it can't be sent now.</param>
    public bool MayUpdate(string record, Action again)
    {
        lock (_updates)
        {
            if (_updates.ContainsKey(record))
            {
                _updates[record] = true;
                return false;
            }

            _updates.Add(record, false);
        }

        _ = Task.Delay(_betweenUpdates).ContinueWith(_ =>
        {
            bool isNew;
            lock (_updates)
            {
                _updates.Remove(record, out isNew);
            }

            if (isNew && MayUpdate(record, again))
            {
                again();
            }
        }, TaskScheduler.Default);
        return true;
    }

    public void Close()
    {
        IsClosed = true;
        _waiting.Writer.TryComplete();
    }

    /// <summary>Sends the queued frames until the connection is closed.</summary>
    public async Task SendAll()
    {
        try
        {
            await foreach (byte[] frame in _waiting.Reader.ReadAllAsync(_end.Token))
            {
                using var patience = CancellationTokenSource.CreateLinkedTokenSource(_end.Token);
                patience.CancelAfter(_patience);
                await socket.SendAsync(frame, WebSocketMessageType.Text, endOfMessage: true, patience.Token);
                Interlocked.Add(ref _waitingBytes, -frame.Length);
            }

            using var farewell = new CancellationTokenSource(_patience);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, farewell.Token);
            _end.CancelAfter(_patience);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or ObjectDisposedException or IOException)
        {
            socket.Abort();
        }
    }

    /// <summary>
    /// Returns the next frame, which is valid until the next call, or null if the connection is closed. It is also closed if a frame is longer than
    /// those that games send.
    /// </summary>
    public async Task<ReadOnlyMemory<byte>?> Receive()
    {
        int length = 0;
        byte[] buffer = _buffer;
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), _end.Token);
            length += part.Count;
            if (part.MessageType == WebSocketMessageType.Close)
            {
                return null;
            }

            if (part.EndOfMessage)
            {
                return buffer.AsMemory(0, length);
            }

            if (length == MaxFrameBytes)
            {
                return null;
            }

            if (length == buffer.Length)
            {
                Array.Resize(ref buffer, Math.Min(length * 4, MaxFrameBytes));
            }
        }
    }

    public void Dispose() => _end.Dispose();
}
