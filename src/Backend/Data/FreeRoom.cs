using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Returns the disk space of deleted rows.</summary>
internal static class FreeRoom
{
    /// <summary>Number of free pages that stay in the file, because new rows will soon need them.</summary>
    private const int KeptPages = 1000;

    /// <summary>Number of pages that are freed at once. No other change can run meanwhile.</summary>
    private const int PagesAtOnce = 500;

    /// <summary>Lets the database file shrink. This must be set while the file is empty; an older database is rewritten once.</summary>
    public static void Prepare(SqliteConnection connection, ILogger log)
    {
        connection.Run("PRAGMA auto_vacuum = INCREMENTAL");
        if (connection.ReadNumber("PRAGMA auto_vacuum") != 0)
        {
            return;
        }

        try
        {
            connection.Run("VACUUM");
        }
        catch (SqliteException e)
        {
            // Rewriting temporarily needs as much disk space again.
            log.LogWarning("Could not release unused disk space of the database: {Reason}", e.Message);
        }
    }

    public static async Task GiveBack(Database database)
    {
        if (!await database.Change(GiveSomeBack))
        {
            return;
        }

        while (await database.Change(GiveSomeBack))
        {
        }

        // The file only shrinks when SQLite's log is written back.
        using var connection = database.Open();
        connection.Run("PRAGMA wal_checkpoint(PASSIVE)");
    }

    /// <summary>Returns true if there may be more to free.</summary>
    private static bool GiveSomeBack(SqliteConnection connection)
    {
        long free = Count();
        if (free <= KeptPages)
        {
            return false;
        }

        connection.Run($"PRAGMA incremental_vacuum({PagesAtOnce})");
        return Count() < free;

        long Count() => connection.ReadNumber("PRAGMA freelist_count") ?? 0;
    }
}
