using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps something about players.</summary>
internal interface IPlayerData
{
    /// <summary>The player deletes the account.</summary>
    void Forget(SqliteConnection connection, long playerId);
}
