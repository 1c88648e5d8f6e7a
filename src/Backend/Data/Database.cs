using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// The services' database. If it can't be written, the services don't start, unless they belong to a game: these continue with a copy in memory, so
/// that the player can play, and lose all changes when they stop.
/// </summary>
public sealed class Database : IDisposable
{
    /// <summary>Name of the setting that lets the services of a game start without a writable disk. Its value is "true".</summary>
    public const string InMemoryIfNeeded = "InMemoryIfNeeded";

    /// <summary>Reserves space for some saves, so that a full disk is noticed when the services start, not when the first player signs in.</summary>
    private const int ReservedBytes = 256 << 10;

    /// <summary>SQLite's error code for a full disk.</summary>
    internal const int Full = 13;

    /// <summary>How long the services wait for another program that has locked the database, for example to copy it.</summary>
    private const int PatienceSeconds = 30;

    /// <summary>
    /// Size of SQLite's log at which a change writes it back into the database: 16 MB. Pages that change often are then only written once.
    /// </summary>
    internal const int PagesBetweenCheckpoints = 4000;

    /// <summary>Maximum size of SQLite's log after a backup. It grows during the backup, because checkpoints can't empty it.</summary>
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

            // The database in memory exists while at least one connection is open.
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

    /// <summary>The reason why changes are only kept in memory; null if they are written to the disk.</summary>
    public Exception? Trouble { get; }

    /// <summary>Opens a connection, which the caller must dispose.</summary>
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
    /// Runs a change in a transaction. The task completes when the change is safely on the disk. Changes that arrive at the same time are committed
    /// together.
    /// </summary>
    public Task<T> Change<T>(Func<SqliteConnection, T> work) => _writer.Add(work);

    /// <inheritdoc cref="Change{T}"/>
    public Task Change(Action<SqliteConnection> work) => Change(connection =>
    {
        work(connection);
        return true;
    });

    /// <summary>Runs a change that only stores the current time. Such a change doesn't cause a new backup.</summary>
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

        // Closing the last connection writes SQLite's log back into the database.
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
