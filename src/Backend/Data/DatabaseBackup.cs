using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Keeps a second copy of the services' records, made each time they end. Where the records are damaged or gone, it takes their
/// place: else no player could get in any more.
/// </summary>
internal sealed class DatabaseBackup(string path, ILogger log)
{
    private const int Corrupt = 11;
    private const int NotADatabase = 26;
    private readonly string _backup = path + ".backup";

    /// <summary>Before anybody opens the records.</summary>
    public void RestoreIfNeeded()
    {
        try
        {
            bool isThere = new FileInfo(path) is { Exists: true, Length: > 0 };
            if (isThere && IsSound())
            {
                if (!File.Exists(_backup))
                {
                    // The services were killed at their first end.
                    Save();
                }

                return;
            }

            if (isThere)
            {
                log.LogError("The records are damaged. They are kept as {Name}.damaged", path);
                File.Move(path, path + ".damaged", overwrite: true);
            }

            // They belong to the old file.
            File.Delete(path + "-wal");
            File.Delete(path + "-shm");
            if (File.Exists(_backup))
            {
                log.LogError("The services go on with the records of their last end");
                File.Copy(_backup, path + ".new", overwrite: true);
                File.Move(path + ".new", path, overwrite: true);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.LogError("The records can't be restored: {Reason}", e.Message);
        }
    }

    public void Save()
    {
        try
        {
            using (var from = Open(path))
            using (var to = Open(_backup + ".new"))
            {
                from.BackupDatabase(to);
            }

            File.Move(_backup + ".new", _backup, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            log.LogWarning("There is no new copy of the records: {Reason}", e.Message);
        }
    }

    /// <summary>A file that can't be read for another reason, as on a full disk, is not damaged.</summary>
    private bool IsSound()
    {
        try
        {
            using var connection = Open(path);
            return connection.ReadOne(row => row.GetString(0), "PRAGMA quick_check(1)") is null or "ok";
        }
        catch (SqliteException e)
        {
            return e.SqliteErrorCode is not (Corrupt or NotADatabase);
        }
    }

    private static SqliteConnection Open(string file)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }
}
