using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Keeps something about players.</summary>
internal interface IPlayerData
{
    /// <summary>The player deletes the account.</summary>
    void Forget(SqliteConnection connection, long playerId);

    /// <summary>Deletes some of what nobody asks for any more. Tells whether there may be more.</summary>
    /// <param name="now">In Unix seconds.</param>
    bool Clear(SqliteConnection connection, long now) => false;
}
