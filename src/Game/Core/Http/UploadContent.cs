using System.Net;

namespace Studio.Game;

/// <summary>The body of a request that reports its progress, so that a long upload isn't cancelled while it makes progress.</summary>
internal sealed class UploadContent(byte[] bytes) : HttpContent
{
    private const int PartBytes = 1 << 14;

    /// <summary>Called after each part that has been sent.</summary>
    public Action? PartSent { get; set; }

    protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) => SerializeToStreamAsync(stream, context, default);

    protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context, CancellationToken cancellationToken)
    {
        for (int sent = 0; sent < bytes.Length; sent += PartBytes)
        {
            await stream.WriteAsync(bytes.AsMemory(sent, Math.Min(PartBytes, bytes.Length - sent)), cancellationToken);
            PartSent?.Invoke();
        }
    }

    protected override bool TryComputeLength(out long length)
    {
        length = bytes.Length;
        return true;
    }
}
