/*
 * Collects bytes in one array that grows as needed. Callers fill the memory from GetMemory, then
 * call Advance with the count. Growing replaces the array, so get Written and GetMemory again
 * after each write.
 */
using System.Buffers;

namespace Studio.Backend;

/// <summary>A buffer of any length that reuses pooled memory.</summary>
internal sealed class PooledBytes : IBufferWriter<byte>, IDisposable
{
    private const int FirstBytes = 16 << 10;

    /// <summary>Larger arrays are rare and aren't pooled, because the pool would never free their memory.</summary>
    private const int MostKept = 1 << 20;
    private byte[] _bytes = ArrayPool<byte>.Shared.Rent(FirstBytes);
    private int _length;

    public ReadOnlyMemory<byte> Written => _bytes.AsMemory(0, _length);

    public void Advance(int count) => _length += count;

    public Memory<byte> GetMemory(int sizeHint = 0)
    {
        // Asks for at least one byte, since reading into an empty buffer returns 0, which looks
        // like the end.
        int needed = _length + Math.Max(sizeHint, 1);
        if (needed > _bytes.Length)
        {
            int size = Math.Max(needed, _bytes.Length * 2);
            byte[] more = size > MostKept ? new byte[size] : ArrayPool<byte>.Shared.Rent(size);
            // Must precede Return, after which others may rent and overwrite the array.
            Written.CopyTo(more);
            Return();
            _bytes = more;
        }

        return _bytes.AsMemory(_length);
    }

    public Span<byte> GetSpan(int sizeHint = 0) => GetMemory(sizeHint).Span;

    public void Dispose()
    {
        Return();
        // Keeps a second Dispose from returning the same array twice.
        _bytes = [];
    }

    private void Return()
    {
        if (_bytes.Length <= MostKept)
        {
            ArrayPool<byte>.Shared.Return(_bytes);
        }
    }
}
