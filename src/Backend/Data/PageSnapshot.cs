using Microsoft.Win32.SafeHandles;

namespace Studio.Backend;

/// <summary>The records as they were at one moment.</summary>
/// <param name="changed">The pages that were not copied before.</param>
/// <param name="pageCount">How many pages there are.</param>
/// <param name="version">Changes when another program changes the records.</param>
/// <param name="hasMissed">Others may have changed since the last copy, too.</param>
internal sealed class PageSnapshot(
    SafeFileHandle records, SafeFileHandle? newer, Dictionary<uint, long> places, HashSet<uint> changed, int pageSize, uint pageCount, long version, bool hasMissed)
{
    public HashSet<uint> Changed => changed;

    public uint PageCount => pageCount;

    public int PageSize => pageSize;

    public long Length => (long)pageCount * pageSize;

    public bool HasMissed => hasMissed;

    public long Version => version;

    /// <summary>Reads some pages that follow one another. The first one has the number 1.</summary>
    /// <exception cref="InvalidDataException">The disk can't read them.</exception>
    public void Read(uint first, Span<byte> pages)
    {
        for (int read = 0, count; read < pages.Length; read += count)
        {
            try
            {
                count = RandomAccess.Read(records, pages[read..], ((long)(first - 1) * pageSize) + read);
            }
            catch (IOException e)
            {
                throw new InvalidDataException(e.Message, e);
            }

            if (count == 0)
            {
                // New pages at the end are not there yet.
                pages[read..].Clear();
                break;
            }
        }

        for (int i = 0; i < pages.Length / pageSize; i++)
        {
            if (places.TryGetValue(first + (uint)i, out long place) && RandomAccess.Read(newer!, pages.Slice(i * pageSize, pageSize), place) < pageSize)
            {
                throw new IOException("The newest records can't be read");
            }
        }
    }
}
