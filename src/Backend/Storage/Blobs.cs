using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Stores players' files: their saves, pictures and logs.</summary>
internal sealed class Blobs(Database database, TimeProvider time) : IPlayerData, IDisposable
{
    /// <summary>How many files of the maximum size a player can have of each kind. The oldest are deleted.</summary>
    private const int LongestKept = 3;

    /// <summary>The number of saves besides the archives. Games have one for each version of the player record.</summary>
    private const int SavesKept = 3;

    /// <summary>The maximum total size of the files of all players in a home who have never played.</summary>
    private const long MostOfNewcomers = 128 << 20;

    /// <summary>
    /// The number of daily archives that are kept. For players who have been away for a month, only <see cref="OldArchivesKept"/> are.
    /// </summary>
    private const int ArchivesKept = 7;
    private const int OldArchivesKept = 1;
    private const int SecondsAway = 30 * 86_400;

    private const int PlayersAtOnce = 500;
    private const int ClearedAtOnce = 50;

    /// <summary>The size that each file counts in addition to its content.</summary>
    private const int FileBytes = 1000;

    /// <summary>
    /// Limits the number of files that are read at the same time, so that long ones don't block the threads for all other requests.
    /// </summary>
    private readonly SemaphoreSlim _reads = new(4);

    private long _clearedPlayer;

    /// <summary>Returns the length of a file, or null if it doesn't exist.</summary>
    public long? Measure(BlobKey blob)
    {
        using var connection = database.Open();
        return connection.ReadNumber(
            "SELECT length(content) FROM blobs WHERE player_id = $player AND name = $name AND id = $id",
            ("$player", blob.PlayerId), ("$name", blob.Name), ("$id", blob.Id));
    }

    public async Task<byte[]?> Fetch(BlobKey blob, CancellationToken end)
    {
        await _reads.WaitAsync(end);
        try
        {
            using var connection = database.Open();
            return connection.ReadOne(
                row => (byte[])row[0], "SELECT content FROM blobs WHERE player_id = $player AND name = $name AND id = $id",
                ("$player", blob.PlayerId), ("$name", blob.Name), ("$id", blob.Id));
        }
        finally
        {
            _reads.Release();
        }
    }

    /// <summary>
    /// Returns true if the player has never played, and all new players of the same home who haven't played store too much together. The limit is
    /// more than a whole school needs.
    /// </summary>
    public bool IsTooMuchOfNewcomers(BlobKey blob)
    {
        using var connection = database.Open();
        return connection.ReadNumber(
            """
            SELECT MAX(SUM(CASE others.home WHEN me.home THEN length(content) ELSE 0 END), SUM(length(content)) / $homes)
            FROM player_homes me JOIN player_homes others USING (network) JOIN blobs ON blobs.player_id = others.player_id
            WHERE me.player_id = $player AND me.days_played = 0 AND others.days_played = 0 AND network <> '' AND others.came_on > $week
            """,
            ("$player", blob.PlayerId), ("$week", time.GetUtcNow().ToUnixTimeSeconds() - (7 * 86_400)), ("$homes", SenderAttempts.HomesInNetwork)) > MostOfNewcomers;
    }

    public void Dispose() => _reads.Dispose();

    public bool Exists(SqliteConnection connection, BlobKey blob) => connection.ReadNumber(
        "SELECT 1 FROM blobs WHERE player_id = $player AND name = $name AND id = $id",
        ("$player", blob.PlayerId), ("$name", blob.Name), ("$id", blob.Id)) is not null;

    /// <summary>
    /// Stores a file permanently. Returns false if this is the save of a device from which another one has taken over, even if the upload began
    /// before that.
    /// </summary>
    public Task<bool> Write(BlobKey blob, byte[] content, long sessionId) => database.Change(connection =>
    {
        if (blob.Name == BlobKey.Save && connection.ReadNumber(
            "SELECT 1 FROM storage_sessions WHERE player_id = $player AND opened_by NOT IN (0, $session)", ("$player", blob.PlayerId), ("$session", sessionId)) is not null)
        {
            return false;
        }

        connection.Run(
            """
            INSERT OR REPLACE INTO blobs SELECT $player, $name, $id, $content
            WHERE NOT EXISTS (SELECT 1 FROM closed_blob_owners WHERE player_id = $player)
            """,
            ("$player", blob.PlayerId), ("$name", blob.Name), ("$id", blob.Id), ("$content", content));
        connection.Run(
            """
            DELETE FROM blobs WHERE rowid IN (SELECT rowid FROM (
                SELECT rowid, SUM(length(content) + $file) OVER (ORDER BY rowid DESC) AS room FROM blobs WHERE player_id = $player AND name = $name) WHERE room > $most)
            """,
            ("$player", blob.PlayerId), ("$name", blob.Name), ("$file", FileBytes), ("$most", (long)blob.MaxBytes * LongestKept));
        if (blob.Name == BlobKey.Save)
        {
            Profiles.See(connection, blob.PlayerId, time.GetUtcNow());

            // Saves are accepted even if the disk is nearly full, so their number is limited.
            connection.Run(
                """
                DELETE FROM blobs WHERE rowid IN
                    (SELECT rowid FROM blobs WHERE player_id = $player AND name = $name AND id LIKE '%-Archive-%' = $archive ORDER BY rowid DESC LIMIT -1 OFFSET $kept)
                """,
                ("$player", blob.PlayerId), ("$name", blob.Name), ("$archive", blob.IsArchive), ("$kept", blob.IsArchive ? ArchivesKept : SavesKept));
        }

        return true;
    });

    public void Delete(SqliteConnection connection, BlobKey blob) => connection.Run(
        "DELETE FROM blobs WHERE player_id = $player AND name = $name AND id = $id", ("$player", blob.PlayerId), ("$name", blob.Name), ("$id", blob.Id));

    /// <summary>Deletes all files of a player, and refuses any that are still being uploaded.</summary>
    public void Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("INSERT OR IGNORE INTO closed_blob_owners VALUES ($player)", ("$player", playerId));
        connection.Run("DELETE FROM blobs WHERE player_id = $player", ("$player", playerId));
    }

    /// <summary>Deletes old archives. Each call checks some players, and starts again after the last one.</summary>
    public bool Clear(SqliteConnection connection, long now)
    {
        long last = connection.ReadNumber(
            "SELECT MAX(player_id) FROM (SELECT player_id FROM profiles WHERE player_id > $from ORDER BY player_id LIMIT $count)",
            ("$from", _clearedPlayer), ("$count", PlayersAtOnce)) ?? 0;
        int deleted = connection.Run(
            """
            DELETE FROM blobs WHERE rowid IN (SELECT file FROM (
                SELECT blobs.rowid AS file, last_seen, ROW_NUMBER() OVER (PARTITION BY player_id ORDER BY blobs.rowid DESC) AS place
                FROM blobs JOIN profiles USING (player_id) WHERE player_id > $from AND player_id <= $last AND name = $name AND id LIKE '%-Archive-%')
                WHERE place > CASE WHEN last_seen < $away THEN $few ELSE $kept END LIMIT $count)
            """,
            ("$from", _clearedPlayer), ("$last", last), ("$name", BlobKey.Save), ("$away", TimeOff.FindStart(connection, now, SecondsAway)), ("$few", OldArchivesKept), ("$kept", ArchivesKept), ("$count", ClearedAtOnce));
        if (deleted == ClearedAtOnce)
        {
            return true;
        }

        _clearedPlayer = connection.ReadNumber("SELECT 1 FROM profiles WHERE player_id > $last LIMIT 1", ("$last", last)) is null ? 0 : last;
        return false;
    }
}
