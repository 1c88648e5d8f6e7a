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

    /// <summary>What may be written in each interval. Whoever has more records waits longer for the next copy: disks wear out.</summary>
    private const double BytesInAnInterval = 100e6;

    private const int PagesAtOnce = 1000;

    /// <summary>After a kill, the copy is behind for no longer than that.</summary>
    private static readonly TimeSpan _soon = TimeSpan.FromMinutes(1);

    private static readonly TimeSpan _day = TimeSpan.FromDays(1);
    private readonly string _path;
    private readonly string _copy;
    private readonly string _next;
    private readonly string _repaired;
    private readonly SqliteConnection _records;
    private readonly TimeSpan _interval;
    private readonly DataFolder _folder;
    private readonly ILogger _log;
    private readonly CancellationTokenSource _end = new();
    private readonly Task _renewals;

    /// <summary>SQLite's number for what has been copied. It changes with the records, whoever changes them.</summary>
    private long? _copied;

    /// <param name="records">Nobody else uses this connection, and it changes nothing.</param>
    public DatabaseCopier(string path, SqliteConnection records, TimeSpan interval, DataFolder folder, ILogger log)
    {
        _path = path;
        _copy = path + DatabaseBackup.Ending;
        _next = _copy + ".new";
        _repaired = _next + ".repaired";
        _records = records;
        _interval = interval;
        _folder = folder;
        _log = log;
        _renewals = Task.Run(Renew);
    }

    /// <summary>The last copy has shown that the records are damaged.</summary>
    public bool IsDamaged { get; private set; }

    /// <summary>Copies what is new, if that takes a moment only. Call it after the last change.</summary>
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
        DatabaseBackup.TryDelete(_next);
        DatabaseBackup.TryDelete(_repaired);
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
            DatabaseBackup.TryDelete(_next);
            DatabaseBackup.TryDelete(_repaired);
        }
    }

    private TimeSpan FindPause(long written)
    {
        var pause = _interval * Math.Max(written / BytesInAnInterval, 1);
        return pause < _day ? pause : _day;
    }

    /// <summary>Tells how much was written.</summary>
    private async Task<long> TryCopy(bool isLast)
    {
        long length = 0;
        try
        {
            length = await Copy(isLast, isLast ? CancellationToken.None : _end.Token);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException && (isLast || !_end.IsCancellationRequested))
        {
            DatabaseBackup.TryDelete(_repaired);
            length = new FileInfo(_next) is { Exists: true } half ? half.Length : 0;
            DatabaseBackup.TryDelete(_next);
            _log.LogError("{Copy}: {Reason}", File.Exists(_copy) ? $"The copy of the records is still that of {File.GetLastWriteTime(_copy)}" : "There is no copy of the records", e.Message);
        }

        return length;
    }

    private async Task<long> Copy(bool isLast, CancellationToken end)
    {
        long version, length;
        string damaged = _next;
        bool isSound;

        // All that is read until its end is of this moment, whatever is changed meanwhile. So the copy never has to begin anew.
        using (_records.BeginTransaction(deferred: true))
        {
            version = _records.ReadNumber("PRAGMA data_version")!.Value;
            if (version == _copied && File.Exists(_copy))
            {
                return 0;
            }

            length = _records.ReadNumber("SELECT page_count * page_size FROM pragma_page_count, pragma_page_size")!.Value;
            if (isLast && length > QuickBytes)
            {
                throw new IOException("The services end, and there is too much to copy for that moment");
            }

            try
            {
                await Write(length, end);
                isSound = true;
            }
            catch (SqliteException e) when (DatabaseBackup.IsDamage(e))
            {
                // The disk can't read all of them.
                damaged = _path;
                isSound = false;
            }
        }

        // What has gathered beside the records gets into them here, so that nobody who plays waits for it.
        _records.Run("PRAGMA wal_checkpoint(PASSIVE)");
        if (!isSound || !DatabaseBackup.IsSound(_next, end))
        {
            // The copy gets what can be read, and keeps the rest.
            IsDamaged = true;
            _log.LogError("The records are damaged. The next start repairs them");
            DatabaseBackup.TryDelete(_repaired);
            DatabaseBackup.Write(_repaired, damaged, _copy, NullLogger.Instance, end);
            DatabaseBackup.Flush(_repaired);
            DatabaseBackup.Replace(_repaired, _next);
        }

        DatabaseBackup.Replace(_next, _copy);
        _copied = version;
        return length;
    }

    /// <summary>Leaves half of the time to those who play, unless it is over at once.</summary>
    private async Task Write(long length, CancellationToken end)
    {
        using var copy = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = _next, Pooling = false }.ToString());
        copy.Open();

        // Half a copy is of no use, so nothing has to be undone.
        copy.Run("PRAGMA journal_mode = OFF");
        using (var backup = raw.sqlite3_backup_init(copy.Handle, "main", _records.Handle, "main"))
        {
            long left = length;
            for (int result = raw.SQLITE_OK; result != raw.SQLITE_DONE;)
            {
                if (_folder.FindFreeBytes() - left < length / 2)
                {
                    // It would take the last room, and nobody could save.
                    throw new IOException("The disk is too full for it");
                }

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
}
