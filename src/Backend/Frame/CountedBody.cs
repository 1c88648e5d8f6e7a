/*
 * Wraps a request's body so that the size of each chunk is reported to the transfer as soon as it
 * has been read. Data flows one way, forward and asynchronously; the other stream operations
 * throw, except Flush, which does nothing.
 */
namespace Studio.Backend;

/// <summary>The body of a request, which counts its memory as it arrives. So a sender can't reserve memory by just announcing a large body.</summary>
internal sealed class CountedBody(Stream body, Transfer transfer) : Stream
{
    public override bool CanRead => true;

    public override bool CanSeek => false;

    public override bool CanWrite => false;

    public override long Length => throw new NotSupportedException();

    public override long Position
    {
        get => throw new NotSupportedException();
        set => throw new NotSupportedException();
    }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
    {
        int count = await body.ReadAsync(buffer, cancellationToken);
        // Reports the bytes that were really read, not the buffer's size: 300 bytes read into a
        // 16384-byte buffer count as 300, and the end of the body as 0.
        transfer.Receive(count);
        return count;
    }

    /// <summary>
    /// Goes through the other overload, so these reads are counted too.
    /// </summary>
    public override Task<int> ReadAsync(byte[] buffer, int offset, int count, CancellationToken cancellationToken) =>
        ReadAsync(buffer.AsMemory(offset, count), cancellationToken).AsTask();

    public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    public override void Flush()
    {
    }

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
}
