using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Gives the disk back what deleted records took.</summary>
internal static class FreeRoom
{
    /// <summary>New records need some of it soon.</summary>
    private const int KeptPages = 1000;

    /// <summary>How many pages are freed at once, since nobody else can change anything meanwhile.</summary>
    private const int PagesAtOnce = 500;

    /// <summary>Lets a new file become shorter, before anything is in it. One from before that is written anew, once.</summary>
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
            // It takes as much room again for a moment.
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

        // The file gets shorter when it takes in what was written beside it.
        using var connection = database.Open();
        connection.Run("PRAGMA wal_checkpoint(PASSIVE)");
    }

    /// <summary>Tells whether there may be more.</summary>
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
