using Microsoft.Data.Sqlite;
using SQLitePCL;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Brings records back that are damaged or gone. What can still be read of them, and of the copy that <see cref="DatabaseCopier"/> makes, is
/// written into new ones. The old files are only read, and kept: whatever interrupts this, the next start does it again.
/// </summary>
internal sealed class DatabaseBackup(string path, ILogger log)
{
    public const string Ending = ".backup";

    /// <summary>What the names of files have that were damaged.</summary>
    public const string Damaged = ".damaged";

    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    /// <summary>As of a disk that has lost a place. A file that another program holds can't even be opened.</summary>
    private const int Unreadable = 266;

    /// <summary>As of a file that ends within a page.</summary>
    private const int CutOff = 522;

    /// <summary>How many ids are left out after a copy was put back: more than can be given out between two copies.</summary>
    private const int SkippedIds = 1_000_000;

    /// <summary>Where SQLite keeps the application id in the header of a database.</summary>
    private const int ApplicationIdPlace = 68;

    /// <summary>Where SQLite keeps the salt in the header of a log.</summary>
    private const int SaltPlace = 16;

    /// <summary>How many steps of SQLite's virtual machine are done before it looks whether it shall stop.</summary>
    private const int StepsBetweenLooks = 1000;

    /// <summary>SQLite writes these beside a file. They belong to it, wherever it goes.</summary>
    private static readonly string[] _companions = ["-wal", "-shm", "-journal"];

    private readonly string _copy = path + Ending;

    public static bool IsDamage(SqliteException e) => e.SqliteErrorCode is Corrupt or NotADatabase || e.SqliteExtendedErrorCode is Unreadable or CutOff;

    /// <summary>Brings damaged or lost records back before anybody opens them. If that fails, all is as it was.</summary>
    /// <param name="isSound">They are known to be.</param>
    public void RestoreIfNeeded(bool isSound)
    {
        string next = path + ".new";
        string repaired = path + ".repaired";
        TryDelete(next);
        JoinCopy();
        bool isCopyDamaged = false;

        // This one is whole: only its name was still to be changed.
        if (!File.Exists(repaired))
        {
            bool isThere = new FileInfo(path) is { Exists: true, Length: > 0 };
            if (isThere ? isSound || IsSound(path) : !File.Exists(_copy))
            {
                return;
            }

            log.LogError("The database is {Trouble}. Rebuilding it from everything that can still be read, which may take minutes", isThere ? "damaged" : "missing");
            try
            {
                isCopyDamaged = Write(next, path, _copy, log);
                SkipIds(next);
                Flush(next);
                GameFile.Move(next, repaired);
            }
            catch
            {
                TryDelete(next);
                throw;
            }
        }

        if (SetAside(path) is { } old)
        {
            log.LogError("The old database was kept as {File}", old);
        }

        GameFile.Move(repaired, path);
        if (isCopyDamaged)
        {
            log.LogError("The backup was damaged, too. It was kept as {File}", SetAside(_copy));
        }
    }

    /// <summary>Gives a file, and what belongs to it, a name that no other has. Null when there was none.</summary>
    public static string? SetAside(string file)
    {
        string[] parts = [.. _companions.Append("").Where(part => File.Exists(file + part))];
        string aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{file}{Damaged}-{number}").First(name => !parts.Any(part => File.Exists(name + part)));
        foreach (string part in parts)
        {
            GameFile.Move(file + part, aside + part);

            // From now on it is kept for a while, however old it is.
            File.SetLastWriteTimeUtc(aside + part, DateTime.UtcNow);
        }

        return parts.Length > 0 ? aside : null;
    }

    /// <summary>Writes all that can be read of records and their copy into a new file. Tells whether a part of the copy was damaged.</summary>
    public static bool Write(string next, string records, string copy, ILogger log, CancellationToken end = default)
    {
        using var connection = Open($"file:{Uri.EscapeDataString(next)}", end);

        // Nobody knows the file yet, so that it is enough to have it on the disk at the end.
        connection.Run("PRAGMA synchronous = OFF");
        connection.Run("PRAGMA auto_vacuum = INCREMENTAL");
        return DatabaseRepair.Write(connection, records, copy, isForNow: false, log);
    }

    /// <summary>Gives a complete file the name of an older one. What SQLite had left beside that one would be taken for a part of the new one.</summary>
    public static void Replace(string next, string file)
    {
        foreach (string part in _companions)
        {
            File.Delete(file + part);
        }

        GameFile.Move(next, file);
    }

    /// <summary>Removes what is only half written: it would take the room that saves need.</summary>
    public static void TryDelete(string file)
    {
        try
        {
            foreach (string part in _companions.Append(""))
            {
                File.Delete(file + part);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Whoever writes it next tries it again.
        }
    }

    /// <summary>A file that can't be read for another reason, as on a full disk, is not damaged.</summary>
    public static bool IsSound(string file, CancellationToken end = default)
    {
        try
        {
            using var connection = Open(file, end);
            return connection.ReadOne(row => row.GetString(0), "PRAGMA quick_check(1)") is null or "ok";
        }
        catch (SqliteException e)
        {
            end.ThrowIfCancellationRequested();
            return !IsDamage(e);
        }
    }

    /// <summary>Waits until a new file is on the disk. Never do that with the records themselves: to close them ends SQLite's locks.</summary>
    public static void Flush(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.ReadWrite);
        stream.Flush(flushToDisk: true);
    }

    /// <param name="end">Interrupts whatever the connection is doing.</param>
    private static SqliteConnection Open(string file, CancellationToken end = default)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        if (end.CanBeCanceled)
        {
            raw.sqlite3_progress_handler(connection.Handle, StepsBetweenLooks, _ => end.IsCancellationRequested ? 1 : 0, null);
        }

        return connection;
    }

    /// <summary>
    /// An older version kept what had changed since the copy in a "-wal" file beside it. This makes one file of both. The older version wrote the
    /// same number into their headers. If the numbers differ, the "-wal" file was left by another copy and would damage this one.
    /// </summary>
    private void JoinCopy()
    {
        string changes = _copy + "-wal";
        try
        {
            if (!File.Exists(changes))
            {
                return;
            }

            if (File.Exists(_copy) && Read(_copy, ApplicationIdPlace).SequenceEqual(Read(changes, SaltPlace)))
            {
                var time = File.GetLastWriteTimeUtc(changes);
                using (var connection = Open(_copy))
                {
                    connection.Run("PRAGMA journal_mode = DELETE");
                }

                File.SetLastWriteTimeUtc(_copy, time);
            }
            else
            {
                File.Delete(changes);
            }
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            // A repair can still read both.
            log.LogWarning("Could not merge {File} into the backup, so keep both files: {Reason}", changes, e.Message);
        }

        static byte[] Read(string file, int place)
        {
            using var stream = File.OpenRead(file);
            byte[] number = new byte[4];
            stream.Position = place;
            stream.ReadAtLeast(number, number.Length, throwOnEndOfStream: false);
            return number;
        }
    }

    /// <summary>Ids that were given out since the last copy must not get to anybody else: there are addresses and links that name them.</summary>
    private static void SkipIds(string records)
    {
        using var connection = Open(records);
        Schema.Update(connection);
        using var transaction = connection.BeginTransaction();
        connection.Run("INSERT INTO sqlite_sequence SELECT name, 0 FROM sqlite_master WHERE sql LIKE '%AUTOINCREMENT%' AND name NOT IN (SELECT name FROM sqlite_sequence)");
        connection.Run($"UPDATE sqlite_sequence SET seq = seq + {SkippedIds}");
        transaction.Commit();
    }
}
