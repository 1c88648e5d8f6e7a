using Microsoft.AspNetCore.Http.Features;

namespace Studio.Backend;

/// <summary>A request whose body or answer takes room while it is on its way.</summary>
internal sealed class Transfer(TransferRoom room, HttpContext context) : IDisposable
{
    private const int PartBytes = 64 << 10;

    /// <summary>Games give up a service that takes so long for a part, and so do the services.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromSeconds(15);

    /// <summary>Who is at the other end.</summary>
    public string Sender { get; } = SenderAttempts.NameOf(context.Connection.RemoteIpAddress);

    public long StartedOn { get; } = System.Diagnostics.Stopwatch.GetTimestamp();

    public long Bytes { get; set; }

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

        context.Features.GetRequiredFeature<Transfer>().Take(body.Length);
        using var patience = new CancellationTokenSource();
        try
        {
            for (; !body.IsEmpty && !context.RequestAborted.IsCancellationRequested; body = body[Math.Min(PartBytes, body.Length)..])
            {
                patience.CancelAfter(_patience);
                await context.Response.Body.WriteAsync(body[..Math.Min(PartBytes, body.Length)], patience.Token);
            }
        }
        catch (OperationCanceledException)
        {
            context.Abort();
        }
    }

    /// <summary>Takes more room, which whoever holds the most for the longest time may have to give up.</summary>
    public void Take(long bytes)
    {
        if (bytes > 0)
        {
            room.Take(this, bytes);
        }
    }

    public void CutOff() => context.Abort();

    public void Dispose()
    {
        if (Bytes > 0)
        {
            room.Free(this);
        }
    }
}
