using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Writes pages that have changed behind a copy of the records, in the form of SQLite's own "-wal" file: whatever opens the copy finds them
/// there. The file only grows, and pages count when the last one of their change is whole. So both files can be copied at any time.
/// </summary>
internal sealed class ChangedPagesFile
{
    public const int HeaderBytes = 32;
    private const int FrameHeaderBytes = 24;
    private const int SaltsPlace = 16;

    /// <summary>Where a copy has its number, which the file of its changes has, too. SQLite leaves this place to programs.</summary>
    private const int NumberPlace = 68;

    private const uint Format = 0x377f0682;
    private const uint FormatVersion = 3_007_000;
    private readonly string _file;
    private readonly int _pageSize;
    private readonly byte[] _salts = new byte[8];
    private uint _sum0;
    private uint _sum1;

    private ChangedPagesFile(string copy, int pageSize)
    {
        _file = copy + "-wal";
        _pageSize = pageSize;
    }

    public long Length { get; private set; }

    /// <summary>
    /// Whether the file is as it was left. Whoever opens the copy with SQLite, if only to look, puts the changes into it and removes them here;
    /// services that were started twice make another copy.
    /// </summary>
    public bool IsThere
    {
        get
        {
            if (!File.Exists(_file))
            {
                return false;
            }

            using var stream = new FileStream(_file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            byte[] salts = new byte[_salts.Length];
            stream.Position = SaltsPlace;
            return stream.Length == Length && stream.ReadAtLeast(salts, salts.Length, throwOnEndOfStream: false) == salts.Length && salts.AsSpan().SequenceEqual(_salts);
        }
    }

    /// <summary>Gives a copy a number of its own, before anybody knows it.</summary>
    public static void Number(Span<byte> firstPage) => BinaryPrimitives.WriteInt32BigEndian(firstPage[NumberPlace..], Random.Shared.Next(1, int.MaxValue));

    /// <summary>Begins the file for a new copy.</summary>
    public static ChangedPagesFile Create(string copy, int pageSize)
    {
        var file = new ChangedPagesFile(copy, pageSize);
        byte[] header = new byte[HeaderBytes];
        BinaryPrimitives.WriteUInt32BigEndian(header, Format);
        BinaryPrimitives.WriteUInt32BigEndian(header.AsSpan(4), FormatVersion);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(8), pageSize);
        ReadNumber(copy).CopyTo(file._salts, 0);
        Random.Shared.NextBytes(file._salts.AsSpan(4));
        file._salts.CopyTo(header, SaltsPlace);
        file.Sum(header.AsSpan(0, 24));
        file.WriteSum(header.AsSpan(24));
        File.WriteAllBytes(file._file + ".new", header);
        GameFile.Move(file._file + ".new", file._file);
        file.Length = header.Length;
        return file;
    }

    /// <summary>Goes on with the file of a copy that nobody has changed since; null when it belongs to another one.</summary>
    public static ChangedPagesFile? Open(string copy)
    {
        using var stream = new FileStream(copy + "-wal", FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        byte[] header = new byte[HeaderBytes];
        if (stream.ReadAtLeast(header, header.Length, throwOnEndOfStream: false) < header.Length || !BelongTogether(copy))
        {
            return null;
        }

        var file = new ChangedPagesFile(copy, BinaryPrimitives.ReadInt32BigEndian(header.AsSpan(8))) { Length = stream.Length };
        header.AsSpan(SaltsPlace, 8).CopyTo(file._salts);
        file.GoOn(stream);
        return file;
    }

    /// <summary>Whether the changes are those of this copy, and not of one before or after it.</summary>
    public static bool BelongTogether(string copy)
    {
        using var stream = new FileStream(copy + "-wal", FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        byte[] number = new byte[4];
        stream.Position = SaltsPlace;
        return stream.ReadAtLeast(number, number.Length, throwOnEndOfStream: false) == number.Length && number.AsSpan().SequenceEqual(ReadNumber(copy));
    }

    /// <summary>Adds what has changed. When that fails, the file is as before.</summary>
    public void Add(PageSnapshot snapshot)
    {
        var (sum0, sum1) = (_sum0, _sum1);
        using var stream = new FileStream(_file, FileMode.Open, FileAccess.Write, FileShare.Read, bufferSize: 0);
        try
        {
            stream.Position = Length;
            uint[] pages = [.. snapshot.Changed.Where(page => page <= snapshot.PageCount).Order()];
            byte[] frame = new byte[FrameHeaderBytes + _pageSize];
            for (int i = 0; i < pages.Length; i++)
            {
                BinaryPrimitives.WriteUInt32BigEndian(frame, pages[i]);
                BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(4), i == pages.Length - 1 ? snapshot.PageCount : 0);
                _salts.CopyTo(frame, 8);
                snapshot.Read(pages[i], frame.AsSpan(FrameHeaderBytes));
                if (pages[i] == 1)
                {
                    // Whoever opens the copy with SQLite, and is interrupted, leaves this page in it: both still belong together.
                    _salts.AsSpan(0, 4).CopyTo(frame.AsSpan(FrameHeaderBytes + NumberPlace));
                }

                Sum(frame.AsSpan(0, 8));
                Sum(frame.AsSpan(FrameHeaderBytes));
                WriteSum(frame.AsSpan(16));
                stream.Write(frame);
            }

            stream.Flush(flushToDisk: true);
            Length = stream.Position;
        }
        catch
        {
            (_sum0, _sum1) = (sum0, sum1);
            throw;
        }
        finally
        {
            // Half a change would take room for nothing.
            stream.SetLength(Length);
        }
    }

    /// <summary>Takes the last changes back.</summary>
    public void CutOff(long length)
    {
        using var stream = new FileStream(_file, FileMode.Open, FileAccess.ReadWrite, FileShare.Read);
        stream.SetLength(length);
        Length = length;
        GoOn(stream);
    }

    /// <summary>Each sum goes on from the one before.</summary>
    private void GoOn(FileStream stream)
    {
        byte[] sums = new byte[8];
        stream.Position = stream.Length > HeaderBytes ? stream.Length - _pageSize - sums.Length : HeaderBytes - sums.Length;
        stream.ReadExactly(sums);
        _sum0 = BinaryPrimitives.ReadUInt32BigEndian(sums);
        _sum1 = BinaryPrimitives.ReadUInt32BigEndian(sums.AsSpan(4));
    }

    private static byte[] ReadNumber(string copy)
    {
        using var stream = new FileStream(copy, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        byte[] number = new byte[4];
        stream.Position = NumberPlace;

        // Of a damaged copy there may be less.
        stream.ReadAtLeast(number, number.Length, throwOnEndOfStream: false);
        return number;
    }

    private void Sum(ReadOnlySpan<byte> bytes)
    {
        var (sum0, sum1) = (_sum0, _sum1);
        var words = MemoryMarshal.Cast<byte, uint>(bytes);
        for (int i = 0; i < words.Length; i += 2)
        {
            sum0 += words[i] + sum1;
            sum1 += words[i + 1] + sum0;
        }

        (_sum0, _sum1) = (sum0, sum1);
    }

    private void WriteSum(Span<byte> place)
    {
        BinaryPrimitives.WriteUInt32BigEndian(place, _sum0);
        BinaryPrimitives.WriteUInt32BigEndian(place[4..], _sum1);
    }
}
