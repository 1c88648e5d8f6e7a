using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;
using SQLitePCL;

namespace Studio.Backend;

/// <summary>
/// Renews the backup of the database while the services run and when they stop, with SQLite's own backup functions. The backup is always a single,
/// complete and checked file. If it can't be renewed, the log says why.
/// </summary>
internal sealed class DatabaseCopier : IDisposable
{
    /// <summary>Databases of up to this size are copied in a moment, so also while the services stop.</summary>
    private const long QuickBytes = 128 << 20;

    /// <summary>Maximum number of bytes written per interval. Larger databases are copied less often, because disks wear out.</summary>
    private const double BytesInAnInterval = 500e6;

    private const int PagesAtOnce = 1000;

    /// <summary>Delay of a backup that is due when the services start, because many players reconnect at that time.</summary>
    private static readonly TimeSpan _soon = TimeSpan.FromMinutes(1);

    private static readonly TimeSpan _day = TimeSpan.FromDays(1);
    private readonly string _path;
    private readonly string _copy;
    private readonly string _next;
    private readonly string _repaired;
    private readonly SqliteConnection _records;
    private readonly DatabaseWriter _writer;
    private readonly TimeSpan _interval;
    private readonly DataFolder _folder;
    private readonly ILogger _log;
    private readonly CancellationTokenSource _end = new();
    private readonly Task _renewals;

    /// <summary>The database's version at the last backup, from <see cref="DatabaseWriter.FindVersion"/>.</summary>
    private long? _copied;

    /// <param name="records">A connection that only this class uses, and only for reading.</param>
    public DatabaseCopier(string path, SqliteConnection records, DatabaseWriter writer, TimeSpan interval, DataFolder folder, ILogger log)
    {
        _path = path;
        _copy = path + DatabaseBackup.Ending;
        _next = _copy + ".new";
        _repaired = _next + ".repaired";
        _records = records;
        _writer = writer;
        _interval = interval;
        _folder = folder;
        _log = log;
        _renewals = Task.Run(Renew);
    }

    /// <summary>True if a backup has found damage in the database.</summary>
    public bool IsDamaged { get; private set; }

    /// <summary>Makes a last backup if the database has changed and is small enough. Call this before the writer is disposed.</summary>
    public void Finish()
    {
        _end.Cancel();
        _renewals.Wait();
        TryCopy(isLast: true).Wait();
    }

    public void Dispose()
    {
        _records.Dispose();
        _end.Dispose();
    }

    private async Task Renew()
    {
        DeleteUnfinished();
        var soon = _interval < _soon ? _interval : _soon;
        var pause = TimeSpan.Zero;
        if (new FileInfo(_copy) is { Exists: true } copy)
        {
            pause = FindPause(copy.Length) - (DateTime.UtcNow - copy.LastWriteTimeUtc).Duration();
            pause = pause > soon ? pause : soon;
        }

        try
        {
            while (true)
            {
                await Task.Delay(pause, _end.Token);
                pause = FindPause(await TryCopy(isLast: false));
            }
        }
        catch (Exception) when (_end.IsCancellationRequested)
        {
            // The services are stopping. An incomplete backup would only take up disk space.
            DeleteUnfinished();
        }
    }

    private TimeSpan FindPause(long written)
    {
        var pause = _interval * Math.Max(written / BytesInAnInterval, 1);
        return pause < _day ? pause : _day;
    }

    /// <summary>Returns the number of bytes written.</summary>
    private async Task<long> TryCopy(bool isLast)
    {
        try
        {
            return await Copy(isLast, isLast ? CancellationToken.None : _end.Token);
        }
        catch (Exception e) when (isLast || !_end.IsCancellationRequested)
        {
            // The next attempt may succeed.
            long length = new FileInfo(_next) is { Exists: true } half ? half.Length : 0;
            DeleteUnfinished();
            _log.LogError("{Copy}: {Reason}", File.Exists(_copy) ? $"Could not renew the backup, which is still from {File.GetLastWriteTime(_copy)}" : "Could not create a backup, and there is none yet", e.Message);
            return length;
        }
    }

    private async Task<long> Copy(bool isLast, CancellationToken end)
    {
        // Read before the backup begins, so that all later changes cause the next one.
        long version = await _writer.FindVersion();
        if (version == _copied && File.Exists(_copy))
        {
            return 0;
        }

        long length = _records.ReadNumber("SELECT page_count * page_size FROM pragma_page_count, pragma_page_size")!.Value;
        if (isLast && length > QuickBytes)
        {
            _log.LogInformation("The database is too large to be backed up during shutdown. {File} contains everything", _path);
            return 0;
        }

        string? damaged = await TryWrite(length, end) ? null : _path;
        if (damaged is null && !DatabaseBackup.IsSound(_next, end))
        {
            damaged = _next;
        }

        if (damaged is not null)
        {
            // The new backup gets everything that can be read from the database, and the rest from the old backup.
            IsDamaged = true;
            _log.LogError("The database is damaged. Restart the services soon to repair it: until then, changes in damaged tables are missing from the backup");
            CheckRoom(length, length);
            DatabaseBackup.TryDelete(_repaired);
            DatabaseBackup.Write(_repaired, damaged, _copy, NullLogger.Instance, end);
            DatabaseBackup.Flush(_repaired);
            DatabaseBackup.Replace(_repaired, _next);
        }

        DatabaseBackup.Replace(_next, _copy);
        _copied = version;
        return length;
    }

    /// <summary>Writes a snapshot of the database into a new file. Returns false if a part of the database can't be read.</summary>
    private async Task<bool> TryWrite(long length, CancellationToken end)
    {
        // Checkpoints can't empty the log during the backup, and each attempt would take longer than the last one.
        _writer.SetCheckpoints(0);
        try
        {
            // Without a transaction, each change would make the backup start again.
            using var moment = _records.BeginTransaction(deferred: true);
            _records.ReadNumber("SELECT COUNT(*) FROM sqlite_master");
            await Write(length, end);
            return true;
        }
        catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
        {
            return false;
        }
        finally
        {
            // Writes most of the log back here, so that no player has to wait for it. If this fails, SQLite tries again after the next change.
            _ = raw.sqlite3_wal_checkpoint_v2(_records.Handle, "main", raw.SQLITE_CHECKPOINT_PASSIVE, out _, out _);
            _writer.SetCheckpoints(Database.PagesBetweenCheckpoints);
        }
    }

    /// <summary>Copies the database. If it is large, pauses half of the time, so that players' requests stay fast.</summary>
    private async Task Write(long length, CancellationToken end)
    {
        using var copy = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = _next, Pooling = false }.ToString());
        copy.Open();

        // An incomplete backup is deleted, so no rollback journal is needed.
        copy.Run("PRAGMA journal_mode = OFF");
        using (var backup = raw.sqlite3_backup_init(copy.Handle, "main", _records.Handle, "main"))
        {
            if (backup.IsInvalid)
            {
                SqliteException.ThrowExceptionForRC(raw.sqlite3_errcode(copy.Handle), copy.Handle);
            }

            long left = length;
            for (int result = raw.SQLITE_OK; result != raw.SQLITE_DONE;)
            {
                CheckRoom(left, length);
                long since = Stopwatch.GetTimestamp();
                result = raw.sqlite3_backup_step(backup, PagesAtOnce);
                if (result is not (raw.SQLITE_OK or raw.SQLITE_DONE))
                {
                    SqliteException.ThrowExceptionForRC(result, copy.Handle);
                }

                left = length / raw.sqlite3_backup_pagecount(backup) * raw.sqlite3_backup_remaining(backup);
                end.ThrowIfCancellationRequested();
                if (length >= QuickBytes)
                {
                    await Task.Delay(Stopwatch.GetElapsedTime(since), end);
                }
            }
        }

        // Makes the backup a single file, also for programs that open it.
        copy.ReadNumber("SELECT COUNT(*) FROM sqlite_master");
        copy.Run("PRAGMA journal_mode = DELETE");
    }

    /// <summary>Throws if the backup would take up disk space that saves need.</summary>
    private void CheckRoom(long needed, long length)
    {
        if (_folder.FindFreeBytes() - needed < length / 2)
        {
            throw new IOException("There is not enough free disk space");
        }
    }

    private void DeleteUnfinished()
    {
        DatabaseBackup.TryDelete(_next);
        DatabaseBackup.TryDelete(_repaired);
    }
}
