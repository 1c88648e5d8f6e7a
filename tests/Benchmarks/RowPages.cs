using System.Buffers.Binary;

namespace Studio.Benchmarks;

/// <summary>
/// Finds the pages of an SQLite file that each row of a table needs, so that a trial knows which rows are still readable in a damaged file.
/// </summary>
internal sealed class RowPages(byte[] file)
{
    private const int PageBytes = 4096;
    private const int LongestNumber = 9;
    private const int FirstHeader = 100;
    private readonly List<int[]> _rows = [];

    /// <summary>Returns the page numbers of each row, in the order of the table's key.</summary>
    public static List<int[]> Find(byte[] file, int root)
    {
        var pages = new RowPages(file);
        pages.Walk(root, []);
        return pages._rows;
    }

    private void Walk(int page, int[] path)
    {
        int start = (page - 1) * PageBytes;
        int header = start + (page == 1 ? FirstHeader : 0);
        bool isLeaf = file[header] >= 8;
        bool hasRowId = file[header] is 5 or 13;
        int[] here = [.. path, page];
        for (int i = 0; i < ReadShort(header + 3); i++)
        {
            int cell = start + ReadShort(header + (isLeaf ? 8 : 12) + (i * 2));
            if (!isLeaf)
            {
                Walk(ReadNumber(cell), here);
                cell += 4;
            }

            // Tables without a rowid store rows in all of their pages.
            if (isLeaf || !hasRowId)
            {
                _rows.Add([.. here, .. FindOverflow(cell, hasRowId)]);
            }
        }

        if (!isLeaf)
        {
            Walk(ReadNumber(header + 8), here);
        }
    }

    private IEnumerable<int> FindOverflow(int cell, bool hasRowId)
    {
        long length = ReadVariable(ref cell);
        if (hasRowId)
        {
            ReadVariable(ref cell);
        }

        long most = hasRowId ? PageBytes - 35 : ((PageBytes - 12) * 64 / 255) - 23;
        if (length <= most)
        {
            yield break;
        }

        long least = ((PageBytes - 12) * 32 / 255) - 23;
        long local = least + ((length - least) % (PageBytes - 4));
        for (int next = ReadNumber(cell + (int)(local <= most ? local : least)); next != 0; next = ReadNumber((next - 1) * PageBytes))
        {
            yield return next;
        }
    }

    private int ReadShort(int place) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(place));

    private int ReadNumber(int place) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(place));

    private long ReadVariable(ref int place)
    {
        long value = 0;
        for (int i = 1; i < LongestNumber; i++)
        {
            byte next = file[place++];
            value = (value << 7) | (next & 127L);
            if (next < 128)
            {
                return value;
            }
        }

        return (value << 8) | file[place++];
    }
}
