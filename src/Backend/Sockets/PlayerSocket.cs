using System.Net.WebSockets;
using System.Threading.Channels;

namespace Studio.Backend;

/// <summary>The open line to one player's game.</summary>
internal sealed class PlayerSocket(SessionOwner player, WebSocket socket) : IDisposable
{
    private const int MaxFrameBytes = 64 << 10;
    private const int MaxWaiting = 1000;

    /// <summary>The longest answer is what was said in a room.</summary>
    private const int MaxWaitingBytes = 2 << 20;
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan _betweenUpdates = TimeSpan.FromSeconds(1);

    /// <summary>The records that the game has just heard of, and whether something is new since.</summary>
    private readonly Dictionary<string, bool> _updates = [];
    private readonly Channel<byte[]> _waiting = Channel.CreateBounded<byte[]>(new BoundedChannelOptions(MaxWaiting) { SingleReader = true });
    private readonly CancellationTokenSource _end = new();
    private int _waitingBytes;

    /// <summary>Holds what comes in. It is small, since most frames are short and thousands of players are quiet at the same time.</summary>
    private readonly byte[] _buffer = new byte[1 << 10];

    public SessionOwner Player => player;

    /// <summary>What still comes doesn't count.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Sends a frame. A game that doesn't take what is sent is cut off, and asks for everything anew when it comes back.</summary>
    public void Send(byte[] frame)
    {
        int waiting = Interlocked.Add(ref _waitingBytes, frame.Length);
        if ((waiting > MaxWaitingBytes && waiting > frame.Length) || !_waiting.Writer.TryWrite(frame))
        {
            Close();
        }
    }

    /// <summary>Whether news of a record can be sent now.</summary>
    /// <param name="again">Sends them in a moment, when they can't.</param>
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

    /// <summary>Sends what is waiting until somebody closes the line.</summary>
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
    /// Gives the next frame, which stays until the next call, or null at the end. A frame that is longer than any that games send ends
    /// the line.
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
