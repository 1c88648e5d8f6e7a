using Microsoft.AspNetCore.Http.Features;

namespace Studio.Backend;

/// <summary>A request whose body or response occupies memory while it is being transferred.</summary>
internal sealed class Transfer(TransferRoom room, HttpContext context) : IDisposable
{
    private const int PartBytes = 64 << 10;

    /// <summary>Timeout for each part. Games also give up after this time.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(15);

    private readonly Pace _pace = new();

    /// <summary>The network address of the other end.</summary>
    public string Sender { get; } = SenderAttempts.NameOf(context.Connection.RemoteIpAddress);

    public long Bytes { get; set; }

    /// <summary>How much others would gain if this transfer was aborted: its memory, multiplied by the time that it still needs.</summary>
    public double Burden => Bytes * _pace.SecondsPerByte;

    /// <summary>Sends a complete response. The connection is aborted if the receiver stalls.</summary>
    public static async Task Answer(HttpContext context, ReadOnlyMemory<byte> body, string contentType)
    {
        context.Response.ContentType = contentType;
        context.Response.ContentLength = body.Length;
        if (body.Length <= PartBytes)
        {
            await context.Response.Body.WriteAsync(body);
            return;
        }

        var transfer = context.Features.GetRequiredFeature<Transfer>();
        transfer._pace.Begin();
        transfer.Take(body.Length);
        using var patience = new CancellationTokenSource();
        try
        {
            while (!body.IsEmpty && !context.RequestAborted.IsCancellationRequested)
            {
                int part = Math.Min(PartBytes, body.Length);
                patience.CancelAfter(_patience);
                await context.Response.Body.WriteAsync(body[..part], patience.Token);
                transfer._pace.Go(part);
                body = body[part..];
            }
        }
        catch (OperationCanceledException)
        {
            context.Abort();
        }
    }

    /// <summary>Called when a part of the body has arrived, or with 0 at its end.</summary>
    public void Receive(int bytes)
    {
        if (bytes == 0)
        {
            _pace.End();
            return;
        }

        _pace.Go(bytes);
        ConnectionRoom.NoteUse(context);
        Take(bytes);
    }

    /// <summary>Reserves more memory, for which another transfer may have to be aborted.</summary>
    private void Take(long bytes) => room.Take(this, bytes);

    public void CutOff() => context.Abort();

    public void Dispose()
    {
        if (Bytes > 0)
        {
            room.Free(this);
        }
    }
}
