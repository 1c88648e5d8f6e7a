using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Keeps a second copy of the services' records, renewed while they run and each time they end. What is damaged in the records is
/// repaired with it; where nothing can be read, or they are gone, it takes their place. When both are lost the services begin anew, and get
/// the players' saves from their games.
/// </summary>
internal sealed class DatabaseBackup(string path, DataFolder folder, ILogger log)
{
    private const int Corrupt = 11;
    private const int NotADatabase = 26;

    /// <summary>How many ids are left out after a copy was put back: more than can be given out between two copies.</summary>
    private const int SkippedIds = 1_000_000;

    private readonly string _backup = path + ".backup";

    public static bool IsDamage(SqliteException e) => e.SqliteErrorCode is Corrupt or NotADatabase;

    public static SqliteConnection Open(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>Repairs damaged records before anybody opens them. If that fails, they stay as they were.</summary>
    public void RestoreIfNeeded()
    {
        bool isThere = new FileInfo(path) is { Exists: true, Length: > 0 };
        bool hasBackup = File.Exists(_backup);
        if (isThere ? IsSound(path) : !hasBackup)
        {
            if (isThere && !hasBackup)
            {
                // The services were killed before they made one.
                Save();
            }

            return;
        }

        if (hasBackup && !IsSound(_backup))
        {
            log.LogError("The copy of the records is damaged, too. It is kept as {File}.damaged", _backup);
            File.Move(_backup, _backup + ".damaged", overwrite: true);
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
                log.LogError("The services go on with the copy of {Time}", File.GetLastWriteTime(_backup));
                File.Copy(_backup, next);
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

    public void Save()
    {
        string next = _backup + ".new";
        try
        {
            Delete(next);
            long length = new FileInfo(path).Length;
            if (folder.FindFreeBytes() - length < length / 2)
            {
                // It would take the last room, and nobody could save.
                throw new IOException("The disk is too full for it");
            }

            using (var from = Open(path))
            using (var to = Open(next))
            {
                from.BackupDatabase(to);
            }

            if (IsSound(next))
            {
                File.Move(next, _backup, overwrite: true);
            }
            else
            {
                log.LogError("The records are damaged. The next start repairs them, with the copy of {Time}", File.GetLastWriteTime(_backup));
                Delete(next);
            }
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            log.LogWarning("There is no new copy of the records: {Reason}", e.Message);
            DeletePart(next);
        }
    }

    /// <summary>Half a copy would take the room that saves need.</summary>
    private static void DeletePart(string file)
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
    private static bool IsSound(string file)
    {
        try
        {
            using var connection = Open(file);
            return connection.ReadOne(row => row.GetString(0), "PRAGMA quick_check(1)") is null or "ok";
        }
        catch (SqliteException e)
        {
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
