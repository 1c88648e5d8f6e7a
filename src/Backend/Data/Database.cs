using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// The file that the services keep their records in. Where it can't be written they don't start, unless they are a game's own: these go on
/// with a copy in memory, so that a game can start and play. What is new is lost then when they end.
/// </summary>
public sealed class Database : IDisposable
{
    /// <summary>The setting by which services inside a game start without a disk, with the value "true".</summary>
    public const string InMemoryIfNeeded = "InMemoryIfNeeded";

    /// <summary>Room for some saves. A full disk shows when the services start, not when the first player signs in.</summary>
    private const int ReservedBytes = 256 << 10;

    /// <summary>What SQLite says of the disk.</summary>
    internal const int Full = 13;

    /// <summary>How long the services wait for another program that holds the records, as to copy them.</summary>
    private const int PatienceSeconds = 30;

    /// <summary>What changes often is written into the records once for many changes: 16 MB of them.</summary>
    internal const int PagesBetweenCheckpoints = 4000;

    /// <summary>While the records are copied, SQLite's log grows, since no checkpoint can empty it. It is then cut to this length.</summary>
    private const int LongestLog = 64 << 20;

    private readonly string _connectionString;
    private readonly ConcurrentBag<ReusableConnection> _free = [];
    private readonly SqliteConnection? _memory;
    private readonly string _path;
    private readonly DatabaseWriter _writer;
    private readonly DatabaseCopier? _copier;
    private volatile bool _isClosed;

    public Database(DataFolder folder, IConfiguration configuration, ILogger<Database> log)
    {
        _path = folder.File("services.db");
        _connectionString = new SqliteConnectionStringBuilder { DataSource = _path, DefaultTimeout = PatienceSeconds, Pooling = false }.ToString();
        try
        {
            new DatabaseBackup(_path, log).RestoreIfNeeded(isSound: OrderlyEnd.Take(_path));
            using var connection = Open();
            FreeRoom.Prepare(connection, log);
            connection.Run("PRAGMA journal_mode = WAL");
            Schema.Update(connection, log);
            connection.Run("INSERT OR REPLACE INTO reserve VALUES (1, zeroblob($room))", ("$room", ReservedBytes));
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException && configuration.GetValue<bool>(InMemoryIfNeeded))
        {
            log.LogError("The database can't be used, so nothing will be saved: {Reason}", e.Message);
            Trouble = e is SqliteException { SqliteErrorCode: Full } ? new IOException("Disk full", e) : e;
            CloseFree();
            _connectionString = $"Data Source=file:{Guid.NewGuid()}?mode=memory&cache=shared";

            // The copy lives as long as one connection is open.
            _memory = Open();
            DatabaseRepair.Write(_memory, _path, _path + DatabaseBackup.Ending, isForNow: true, log);
            Schema.Update(_memory);
        }

        _writer = new DatabaseWriter(OpenReusable(), OpenReusable());
        if (Trouble is null)
        {
            var reader = new SqliteConnection(_connectionString);
            reader.Open();
            _copier = new DatabaseCopier(_path, reader, _writer, configuration.GetValue("CopyEvery", TimeSpan.FromMinutes(15)), folder, log);
        }
    }

    /// <summary>Why nothing is kept; null when all is well.</summary>
    public Exception? Trouble { get; }

    /// <summary>Opens a connection for one piece of work.</summary>
    public SqliteConnection Open() => OpenReusable();

    private ReusableConnection OpenReusable()
    {
        if (!_free.TryTake(out var connection))
        {
            connection = new ReusableConnection(_connectionString, GiveBack);
            connection.Open();
            connection.Run($"PRAGMA wal_autocheckpoint = {PagesBetweenCheckpoints}");
            connection.Run($"PRAGMA journal_size_limit = {LongestLog}");
        }

        return connection;
    }

    /// <summary>
    /// Does a piece of work wholly or not at all, alone, and ends when nothing can undo it any more. Changes that come at the same
    /// time share one wait for the disk.
    /// </summary>
    public Task<T> Change<T>(Func<SqliteConnection, T> work) => _writer.Add(work);

    /// <inheritdoc cref="Change{T}"/>
    public Task Change(Action<SqliteConnection> work) => Change(connection =>
    {
        work(connection);
        return true;
    });

    /// <summary>Changes nothing but the time that the records know. That alone is no reason to copy them again.</summary>
    public Task NoteTime(Action<SqliteConnection> work) => _writer.Add(
        connection =>
        {
            work(connection);
            return true;
        },
        isTime: true);

    public void Dispose()
    {
        _copier?.Finish();
        _writer.Dispose();
        _isClosed = true;
        _memory?.Dispose();

        // The last one to leave writes everything into the one file.
        _copier?.Dispose();
        CloseFree();
        if (_copier is { IsDamaged: false })
        {
            OrderlyEnd.Leave(_path);
        }
    }

    private void GiveBack(ReusableConnection connection)
    {
        if (_isClosed)
        {
            connection.End();
        }
        else
        {
            _free.Add(connection);
        }
    }

    private void CloseFree()
    {
        while (_free.TryTake(out var connection))
        {
            connection.End();
        }
    }
}
