using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Studio.Backend;

/// <summary>
/// Puts the copy of the records to use, which <see cref="DatabaseCopier"/> makes. What is damaged in the records is repaired with it; where
/// nothing can be read, or they are gone, it takes their place. When both are lost the services begin anew, and get the players' saves from
/// their games.
/// </summary>
internal sealed class DatabaseBackup(string path, ILogger log)
{
    public const string Ending = ".backup";
    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    /// <summary>How many ids are left out after a copy was put back: more than can be given out between two copies.</summary>
    private const int SkippedIds = 1_000_000;

    private readonly string _backup = path + Ending;

    public static bool IsDamage(SqliteException e) => e.SqliteErrorCode is Corrupt or NotADatabase;

    public static SqliteConnection Open(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>Repairs damaged records before anybody opens them. If that fails, they stay as they were.</summary>
    /// <param name="isSound">They are known not to be.</param>
    public void RestoreIfNeeded(bool isSound)
    {
        bool isThere = new FileInfo(path) is { Exists: true, Length: > 0 };
        bool hasBackup = File.Exists(_backup);
        if (hasBackup && File.Exists(_backup + "-wal") && !ChangedPagesFile.BelongTogether(_backup))
        {
            // Somebody has copied both while a new one was made.
            log.LogWarning("What has changed since the copy of {Time} belongs to another one", File.GetLastWriteTime(_backup));
            File.Delete(_backup + "-wal");
        }

        if (isThere ? isSound || IsSound(path) : !hasBackup)
        {
            return;
        }

        if (hasBackup && !IsSound(_backup))
        {
            log.LogError("The copy of the records is damaged, too. It is kept as {File}.damaged", _backup);
            File.Move(_backup, _backup + ".damaged", overwrite: true);
            Delete(_backup);
            hasBackup = false;
        }

        log.LogError("The records are {Trouble}", isThere ? $"damaged. They are kept as {path}.damaged" : "gone");
        string next = path + ".new";
        Delete(next);
        if (!isThere || !DatabaseRepair.TryWrite(next, path, hasBackup ? _backup : null, log))
        {
            Delete(next);
            if (hasBackup)
            {
                log.LogError("The services go on with the copy of {Time}", FindTime(_backup));
                File.Copy(_backup, next);
                if (File.Exists(_backup + "-wal"))
                {
                    File.Copy(_backup + "-wal", next + "-wal");
                }
            }
        }

        SkipIds(next);
        if (isThere)
        {
            File.Copy(path, path + ".damaged", overwrite: true);
        }

        // They belong to the old file, which has taken in what they held.
        File.Delete(path + "-wal");
        File.Delete(path + "-shm");
        File.Move(next, path, overwrite: true);
    }

    /// <summary>When the last copy was made.</summary>
    public static DateTime FindTime(string copy) => File.Exists(copy + "-wal") ? File.GetLastWriteTime(copy + "-wal") : File.GetLastWriteTime(copy);

    /// <summary>Half a copy would take the room that saves need.</summary>
    public static void TryDelete(string file)
    {
        try
        {
            Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next copy tries it again.
        }
    }

    /// <summary>A file that can't be read for another reason, as on a full disk, is not damaged.</summary>
    /// <param name="isAlone">Nothing new stands beside it.</param>
    public static bool IsSound(string file, bool isAlone = false, CancellationToken end = default)
    {
        try
        {
            using var connection = Open(isAlone ? $"file:{Uri.EscapeDataString(file)}?immutable=1" : file);
            using var interruption = end.Register(() => raw.sqlite3_interrupt(connection.Handle!));
            return connection.ReadOne(row => row.GetString(0), "PRAGMA quick_check(1)") is null or "ok";
        }
        catch (SqliteException e)
        {
            end.ThrowIfCancellationRequested();
            return !IsDamage(e);
        }
    }

    /// <summary>Ids that were given out since the last copy must not get to anybody else: there are addresses and links that name them.</summary>
    private static void SkipIds(string file)
    {
        using var connection = Open(file);
        Schema.Update(connection);
        using var transaction = connection.BeginTransaction();
        connection.Run("INSERT INTO sqlite_sequence SELECT name, 0 FROM sqlite_master WHERE sql LIKE '%AUTOINCREMENT%' AND name NOT IN (SELECT name FROM sqlite_sequence)");
        connection.Run($"UPDATE sqlite_sequence SET seq = seq + {SkippedIds}");
        transaction.Commit();
    }

    private static void Delete(string file)
    {
        foreach (string end in (ReadOnlySpan<string>)["", "-wal", "-shm", "-journal"])
        {
            File.Delete(file + end);
        }
    }
}
