using Microsoft.Data.Sqlite;
using SQLitePCL;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Restores a damaged or missing database. Everything that can still be read from it, and from the backup that <see cref="DatabaseCopier"/> makes, is
/// written into a new file. The old files are only read, and kept, so if the repair is interrupted, the next start repeats it.
/// </summary>
internal sealed class DatabaseBackup(string path, ILogger log)
{
    public const string Ending = ".backup";

    /// <summary>Part of the names of damaged files.</summary>
    public const string Damaged = ".damaged";

    /// <summary>SQLite's general error code, which it also returns for an invalid header or table definition.</summary>
    private const int Invalid = 1;

    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    /// <summary>
    /// SQLite's error code for a failed read, for example from a bad sector. A file that another program has locked fails earlier, when it is opened.
    /// </summary>
    private const int Unreadable = 266;

    /// <summary>SQLite's error code for a file that ends in the middle of a page.</summary>
    private const int CutOff = 522;

    /// <summary>How many ids are skipped after a repair. This is more than can be assigned between two backups.</summary>
    private const int SkippedIds = 1_000_000;

    /// <summary>Offset of the application id in the header of an SQLite database.</summary>
    private const int ApplicationIdPlace = 68;

    /// <summary>Offset of the salt in the header of SQLite's log.</summary>
    private const int SaltPlace = 16;

    /// <summary>Number of instructions of SQLite's virtual machine between two checks for cancellation.</summary>
    private const int StepsBetweenLooks = 1000;

    /// <summary>Endings of the files that SQLite creates beside a database. They must be moved and deleted together with it.</summary>
    private static readonly string[] _companions = ["-wal", "-shm", "-journal"];

    private readonly string _copy = path + Ending;

    public static bool IsDamage(SqliteException e) => e.SqliteErrorCode is Corrupt or NotADatabase || e.SqliteExtendedErrorCode is Unreadable or CutOff;

    /// <summary>For statements that can only be invalid if the file's header or its table definitions are damaged.</summary>
    public static bool IsDamageOrInvalid(SqliteException e) => e.SqliteErrorCode == Invalid || IsDamage(e);

    /// <summary>Repairs a damaged or missing database before it is opened. If this fails, the old files are unchanged.</summary>
    /// <param name="isSound">True if the database is known to be intact, so that it needs no check.</param>
    public void RestoreIfNeeded(bool isSound)
    {
        string next = path + ".new";
        string repaired = path + ".repaired";
        TryDelete(next);
        JoinCopy();
        bool isCopyDamaged = false;

        // If this file exists, it is complete, and only has to be renamed.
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

    /// <summary>Renames a file, and those that belong to it, to an unused name. Returns the new name, or null if there was no file.</summary>
    public static string? SetAside(string file)
    {
        string[] parts = [.. _companions.Append("").Where(part => File.Exists(file + part))];
        string aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{file}{Damaged}-{number}").First(name => !parts.Any(part => File.Exists(name + part)));
        foreach (string part in parts)
        {
            GameFile.Move(file + part, aside + part);

            // Damaged files are deleted some time after this date.
            File.SetLastWriteTimeUtc(aside + part, DateTime.UtcNow);
        }

        return parts.Length > 0 ? aside : null;
    }

    /// <summary>
    /// Writes everything that can be read from a database and its backup into a new file. Returns true if a part of the backup was damaged.
    /// </summary>
    public static bool Write(string next, string records, string copy, ILogger log, CancellationToken end = default)
    {
        using var connection = Open($"file:{Uri.EscapeDataString(next)}", end);

        // Nothing uses the new file yet, so it is enough to flush it once at the end.
        connection.Run("PRAGMA synchronous = OFF");
        connection.Run("PRAGMA auto_vacuum = INCREMENTAL");
        return DatabaseRepair.Write(connection, records, copy, isForNow: false, log);
    }

    /// <summary>
    /// Replaces a file with a complete new one. SQLite's files beside the old one are deleted first, because they would be applied to the new one.
    /// </summary>
    public static void Replace(string next, string file)
    {
        foreach (string part in _companions)
        {
            File.Delete(file + part);
        }

        GameFile.Move(next, file);
    }

    /// <summary>Deletes an incomplete file, which would take up space that saves need.</summary>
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
            // The file is deleted before it is written again.
        }
    }

    /// <summary>Returns false if the file is damaged. A file that can't be read for another reason, such as a full disk, counts as intact.</summary>
    public static bool IsSound(string file, CancellationToken end = default)
    {
        try
        {
            using var connection = Open(file, end);
            return connection.ReadOne(row => row.GetString(0), "PRAGMA quick_check(1)") is null or "ok" && Schema.HasAllColumns(connection);
        }
        catch (SqliteException e)
        {
            end.ThrowIfCancellationRequested();
            return !IsDamageOrInvalid(e);
        }
    }

    /// <summary>
    /// Waits until a new file is on the disk. Never call this for the open database: closing the file would release SQLite's locks.
    /// </summary>
    public static void Flush(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.ReadWrite);
        stream.Flush(flushToDisk: true);
    }

    /// <param name="end">Interrupts any running statement.</param>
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
    /// An older version stored the changes since the last backup in a "-wal" file beside it. This merges the two files. The older version wrote the
    /// same number into both headers. If the numbers differ, the "-wal" file belongs to another backup and would damage this one.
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
            // A repair can still read both files.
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

    /// <summary>
    /// Skips ids that may have been assigned after the backup was made. They must not be assigned again, because addresses and links contain them.
    /// </summary>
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
