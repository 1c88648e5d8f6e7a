using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>A part of the services that stores data about players.</summary>
internal interface IPlayerData
{
    /// <summary>Deletes the player's data when the player deletes the account.</summary>
    void Forget(SqliteConnection connection, long playerId);

    /// <summary>Deletes a batch of expired data. Returns true if there may be more.</summary>
    /// <param name="now">The current time in Unix seconds.</param>
    bool Clear(SqliteConnection connection, long now) => false;
}
