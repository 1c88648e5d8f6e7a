using Microsoft.AspNetCore.Connections;

namespace Studio.Backend;

/// <summary>
/// Limits the memory for requests and responses in transfer. If it is full, the sender with the most data loses the transfers that would occupy the
/// most memory for the longest time. Nobody else is affected.
/// </summary>
internal sealed class TransferRoom
{
    /// <summary>The limit for one network address. A school class whose games start at the same time needs a tenth of it.</summary>
    private const long MostOfOne = 64 << 20;

    private const long Most = 512 << 20;
    private readonly Lock _lock = new();
    private readonly Dictionary<string, Sender> _senders = [];
    private long _bytes;

    public static void Use(WebApplication app)
    {
        var room = app.Services.GetRequiredService<TransferRoom>();
        app.Use(async (context, next) =>
        {
            using var transfer = new Transfer(room, context);
            context.Features.Set(transfer);
            ConnectionRoom.NoteUse(context);
            context.Request.Body = new CountedBody(context.Request.Body, transfer);
            try
            {
                await next(context);
            }
            catch (Exception e) when (e is IOException or OperationCanceledException
                && (context.RequestAborted.IsCancellationRequested || e.GetBaseException() is ConnectionAbortedException or ConnectionResetException))
            {
                // The connection was aborted or closed, so no response is possible.
            }
        });
    }

    public void Take(Transfer transfer, long bytes)
    {
        var ended = new List<Transfer>();
        lock (_lock)
        {
            if (!_senders.TryGetValue(transfer.Sender, out var own))
            {
                own = _senders[transfer.Sender] = new();
            }

            own.Transfers.Add(transfer);
            Add(own, transfer, bytes);
            while (own.Bytes > MostOfOne && own.Transfers.Count > 1)
            {
                End(own);
            }

            while (_bytes > Most && _senders.Values.MaxBy(sender => sender.Bytes) is { } greatest && greatest.Transfers.Any(one => one != transfer))
            {
                End(greatest);
            }
        }

        ended.ForEach(one => one.CutOff());

        void End(Sender sender)
        {
            var worst = sender.Transfers.Where(one => one != transfer).MaxBy(one => one.Burden)!;
            Remove(worst);
            ended.Add(worst);
        }
    }

    public void Free(Transfer transfer)
    {
        lock (_lock)
        {
            Remove(transfer);
        }
    }

    private void Add(Sender sender, Transfer transfer, long bytes)
    {
        transfer.Bytes += bytes;
        sender.Bytes += bytes;
        _bytes += bytes;
    }

    private void Remove(Transfer transfer)
    {
        if (!_senders.TryGetValue(transfer.Sender, out var own) || !own.Transfers.Remove(transfer))
        {
            return;
        }

        Add(own, transfer, -transfer.Bytes);
        if (own.Transfers.Count == 0)
        {
            _senders.Remove(transfer.Sender);
        }
    }

    private sealed class Sender
    {
        public HashSet<Transfer> Transfers { get; } = [];

        public long Bytes { get; set; }
    }
}
