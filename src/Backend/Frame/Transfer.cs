using Microsoft.AspNetCore.Http.Features;

namespace Studio.Backend;

/// <summary>A request whose body or answer takes room while it is on its way.</summary>
internal sealed class Transfer(TransferRoom room, HttpContext context) : IDisposable
{
    private const int PartBytes = 64 << 10;

    /// <summary>Games give up a service that takes so long for a part, and so do the services.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(15);

    private readonly Pace _pace = new();

    /// <summary>Who is at the other end.</summary>
    public string Sender { get; } = SenderAttempts.NameOf(context.Connection.RemoteIpAddress);

    public long Bytes { get; set; }

    /// <summary>How much others would gain by its end: what it holds, and for how long it will.</summary>
    public double Burden => Bytes * _pace.SecondsPerByte;

    /// <summary>Sends a whole answer. Who doesn't take it is cut off.</summary>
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

    /// <summary>Some of the body has come, or its end.</summary>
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

    /// <summary>Takes more room, which another may have to give up.</summary>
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
