using System.Buffers.Binary;
using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;

namespace Studio.Backend;

/// <summary>
/// Knows which pages of the records have changed since they were copied last, and reads them while the services go on. New pages stand in
/// "services.db-wal" first; they are written into the records here alone, so that none is missed. Only whoever makes the changes may call
/// this, one call after another.
/// </summary>
internal sealed class RecordPages(string path) : IDisposable
{
    private const int FrameHeaderBytes = 24;

    /// <summary>What changes often is written into the records once for many changes: 16 MB of them.</summary>
    private const int PagesBetweenCheckpoints = 4000;

    /// <summary>
    /// Stays open as long as the records are: on most systems, to close any file ends all locks that a program has on it, also SQLite's.
    /// </summary>
    private readonly SafeFileHandle _records = File.OpenHandle(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);

    /// <summary>Where the pages stand that are not written into the records yet.</summary>
    private readonly Dictionary<uint, long> _places = [];

    private SafeFileHandle? _new;
    private HashSet<uint> _changed = [];
    private ulong _salts;
    private long _end;
    private long _version = -1;
    private bool _isRead;
    private bool _isWriteBackDue;

    private int _pageSize;

    /// <summary>Another program has changed the records, and nobody knows where: only a whole copy has all that is new.</summary>
    private bool _hasMissed;

    /// <summary>Whether there is anything that was not copied.</summary>
    public bool HasChanged => _hasMissed || _changed.Count > 0;

    /// <summary>The next change writes all that is new into the records.</summary>
    public void WriteBackSoon() => Volatile.Write(ref _isWriteBackDue, true);

    /// <summary>Call this after each change.</summary>
    public void Look(SqliteConnection connection)
    {
        Follow(connection);
        if (!_isRead && (_end > (long)PagesBetweenCheckpoints * (_pageSize + FrameHeaderBytes) || Volatile.Read(ref _isWriteBackDue)))
        {
            Volatile.Write(ref _isWriteBackDue, false);
            connection.ReadOne(
                row =>
                {
                    if (row.GetInt64(1) == row.GetInt64(2))
                    {
                        _places.Clear();
                    }

                    return row;
                },
                "PRAGMA wal_checkpoint(PASSIVE)");
        }
    }

    /// <summary>
    /// Gives the records as they are now, between two commits. Until <see cref="Release"/>, the pages stay where they are, and anybody can read them.
    /// </summary>
    public PageSnapshot Take(SqliteConnection connection)
    {
        Follow(connection);
        var snapshot = new PageSnapshot(_records, _new, new(_places), _changed, _pageSize, (uint)connection.ReadNumber("PRAGMA page_count")!.Value, _version, _hasMissed);
        _changed = [];
        _isRead = true;
        _hasMissed = false;
        return snapshot;
    }

    /// <summary>Tells whether the snapshot has remained whole while it was read. What was not copied is still to be.</summary>
    public bool Release(SqliteConnection connection, PageSnapshot snapshot, bool isCopied)
    {
        bool isWhole = false;
        try
        {
            Follow(connection);
            return isWhole = snapshot.Version == _version;
        }
        finally
        {
            _isRead = false;
            if (!isCopied || !isWhole)
            {
                _changed.UnionWith(snapshot.Changed);
                _hasMissed |= snapshot.HasMissed;
            }
        }
    }

    public void Dispose()
    {
        _new?.Dispose();
        _records.Dispose();
    }

    /// <summary>Notes the pages of all changes since the last call.</summary>
    private void Follow(SqliteConnection connection)
    {
        _pageSize = _pageSize > 0 ? _pageSize : (int)connection.ReadNumber("PRAGMA page_size")!.Value;
        long version = connection.ReadNumber("PRAGMA data_version")!.Value;
        bool isStranger = version != _version && _version >= 0;
        _version = version;
        _new ??= File.Exists(path + "-wal") ? File.OpenHandle(path + "-wal", FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete) : null;
        Span<byte> header = stackalloc byte[ChangedPagesFile.HeaderBytes];
        if (_new is null || RandomAccess.Read(_new, header, 0) < header.Length)
        {
            return;
        }

        ulong salts = BinaryPrimitives.ReadUInt64BigEndian(header[16..]);
        if (salts != _salts)
        {
            // It begins anew when all of it stands in the records.
            _hasMissed |= isStranger && _salts != 0;
            _salts = salts;
            _end = header.Length;
            _places.Clear();
        }

        // What stands behind these was not kept, as when the disk was full.
        long count = connection.ReadAll(row => row.GetInt64(1), "PRAGMA wal_checkpoint(NOOP)")[0];
        long end = header.Length + (count * (FrameHeaderBytes + _pageSize));
        Span<byte> number = stackalloc byte[4];
        for (; _end < end && RandomAccess.Read(_new, number, _end) == number.Length; _end += FrameHeaderBytes + _pageSize)
        {
            uint page = BinaryPrimitives.ReadUInt32BigEndian(number);
            _places[page] = _end + FrameHeaderBytes;
            _changed.Add(page);
        }
    }
}
