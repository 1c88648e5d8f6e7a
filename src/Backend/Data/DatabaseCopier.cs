using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;
using SQLitePCL;

namespace Studio.Backend;

/// <summary>
/// Renews the copy of the records while the services run and when they end, with SQLite's own backup. It is always one whole, checked file.
/// Whatever leaves the copy behind is told in the log.
/// </summary>
internal sealed class DatabaseCopier : IDisposable
{
    /// <summary>So much is copied within a moment, also while somebody waits for the services to end.</summary>
    private const long QuickBytes = 128 << 20;

    /// <summary>What may be written in each interval. Larger records are copied less often: disks wear out.</summary>
    private const double BytesInAnInterval = 500e6;

    private const int PagesAtOnce = 1000;

    /// <summary>A copy that is due when the services start waits for so long, since many players come back then.</summary>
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

    /// <summary>The version of the records that has been copied.</summary>
    private long? _copied;

    /// <param name="records">Nobody else uses this connection, and it changes nothing.</param>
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

    /// <summary>The last copy has shown that the records are damaged.</summary>
    public bool IsDamaged { get; private set; }

    /// <summary>Copies the records a last time if they have changed and that takes a moment only. The writer must still be at work.</summary>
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
            // The services end. Half a copy would only take room.
            DeleteUnfinished();
        }
    }

    private TimeSpan FindPause(long written)
    {
        var pause = _interval * Math.Max(written / BytesInAnInterval, 1);
        return pause < _day ? pause : _day;
    }

    /// <summary>Returns how much was written.</summary>
    private async Task<long> TryCopy(bool isLast)
    {
        try
        {
            return await Copy(isLast, isLast ? CancellationToken.None : _end.Token);
        }
        catch (Exception e) when (isLast || !_end.IsCancellationRequested)
        {
            // The next copy may succeed.
            long length = new FileInfo(_next) is { Exists: true } half ? half.Length : 0;
            DeleteUnfinished();
            _log.LogError("{Copy}: {Reason}", File.Exists(_copy) ? $"Could not renew the backup, which is still from {File.GetLastWriteTime(_copy)}" : "Could not create a backup, and there is none yet", e.Message);
            return length;
        }
    }

    private async Task<long> Copy(bool isLast, CancellationToken end)
    {
        // Read before the copy begins: whatever changes from now on is a reason for the next one.
        long version = await _writer.FindVersion();
        if (version == _copied && File.Exists(_copy))
        {
            return 0;
        }

        long length = _records.ReadNumber("SELECT page_count * page_size FROM pragma_page_count, pragma_page_size")!.Value;
        if (isLast && length > QuickBytes)
        {
            _log.LogInformation("The database is too large to back it up during shutdown. {File} contains everything", _path);
            return 0;
        }

        string? damaged = await TryWrite(length, end) ? null : _path;
        if (damaged is null && !DatabaseBackup.IsSound(_next, end))
        {
            damaged = _next;
        }

        if (damaged is not null)
        {
            // The copy gets what can be read, and keeps the rest.
            IsDamaged = true;
            _log.LogError("The database is damaged. It will be repaired at the next start");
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

    /// <summary>Writes the records as they are at this moment into a new file. Returns false if the disk can't read all of them.</summary>
    private async Task<bool> TryWrite(long length, CancellationToken end)
    {
        // Checkpoints can't get past what is being read here, and each attempt would take longer than the last one.
        await SetCheckpoints(0);
        try
        {
            // Within one transaction, no change makes the backup begin anew.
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
            // Most of the log is written back here, so that no player waits for it. If that fails, SQLite tries again with the next change.
            _ = raw.sqlite3_wal_checkpoint_v2(_records.Handle, "main", raw.SQLITE_CHECKPOINT_PASSIVE, out _, out _);
            await SetCheckpoints(Database.PagesBetweenCheckpoints);
        }
    }

    private Task SetCheckpoints(int pages) => _writer.Add(connection => connection.Run($"PRAGMA wal_autocheckpoint = {pages}"));

    /// <summary>Leaves half of the time to those who play, unless it is over at once.</summary>
    private async Task Write(long length, CancellationToken end)
    {
        using var copy = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = _next, Pooling = false }.ToString());
        copy.Open();

        // Half a copy is of no use, so nothing has to be undone.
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

        // One file is all there is then, also for those who look into it.
        copy.ReadNumber("SELECT COUNT(*) FROM sqlite_master");
        copy.Run("PRAGMA journal_mode = DELETE");
    }

    /// <summary>The copy must not take the last room: nobody could save then.</summary>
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
