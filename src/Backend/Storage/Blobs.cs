using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps players' files: their saves, pictures and logs.</summary>
internal sealed class Blobs : IPlayerData
{
    private readonly Database _database;

    public Blobs(Database database)
    {
        _database = database;
    }

    public byte[]? Read(BlobKey blob)
    {
        using var connection = _database.Open();
        return connection.ReadOne(
            row => (byte[])row[0], "SELECT content FROM blobs WHERE player_id = $player AND name = $name AND id = $id",
            ("$player", blob.PlayerId), ("$name", blob.Name), ("$id", blob.Id));
    }

    public bool Exists(SqliteConnection connection, BlobKey blob) => connection.ReadNumber(
        "SELECT 1 FROM blobs WHERE player_id = $player AND name = $name AND id = $id",
        ("$player", blob.PlayerId), ("$name", blob.Name), ("$id", blob.Id)) is not null;

    /// <summary>Once it returns, the content outlives the death of the program.</summary>
    public Task Write(BlobKey blob, byte[] content) => _database.Change(connection => connection.Run(
        """
        INSERT OR REPLACE INTO blobs SELECT $player, $name, $id, $content
        WHERE NOT EXISTS (SELECT 1 FROM closed_blob_owners WHERE player_id = $player)
        """,
        ("$player", blob.PlayerId), ("$name", blob.Name), ("$id", blob.Id), ("$content", content)));

    public void Delete(SqliteConnection connection, BlobKey blob) => connection.Run(
        "DELETE FROM blobs WHERE player_id = $player AND name = $name AND id = $id", ("$player", blob.PlayerId), ("$name", blob.Name), ("$id", blob.Id));

    /// <summary>Forgets all files of a player, and those that still come.</summary>
    public void Forget(SqliteConnection connection, long playerId)
    {
        connection.Run("INSERT OR IGNORE INTO closed_blob_owners VALUES ($player)", ("$player", playerId));
        connection.Run("DELETE FROM blobs WHERE player_id = $player", ("$player", playerId));
    }
}
