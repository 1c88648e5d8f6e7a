/*
 * Keeps hashed device ids for each account in known_devices. Add uses Has to skip known ones, then
 * trims the list. The methods run on the caller's connection, so their writes belong to the
 * caller's change.
 */
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Stores the devices on which an account has been opened. So players aren't locked out on them if someone else guesses passwords elsewhere.
/// </summary>
internal static class KnownDevices
{
    private const int MinLength = 8;
    private const int MostOfAccount = 20;

    public static void Add(SqliteConnection connection, long accountId, string deviceId)
    {
        // Ids under 8 characters are too easily shared or guessed to earn separate password
        // attempts.
        if (deviceId.Length < MinLength || Has(connection, accountId, deviceId))
        {
            return;
        }

        connection.Run("INSERT INTO known_devices (account_id, device) VALUES ($account, $device)", ("$account", accountId), ("$device", Tokens.Hash(deviceId)));
        // LIMIT -1 means no limit, and OFFSET skips the 20 newest rows. A 21st device therefore
        // pushes out the one added first.
        connection.Run(
            "DELETE FROM known_devices WHERE rowid IN (SELECT rowid FROM known_devices WHERE account_id = $account ORDER BY rowid DESC LIMIT -1 OFFSET $limit)",
            ("$account", accountId), ("$limit", MostOfAccount));
    }

    public static bool Has(SqliteConnection connection, long accountId, string deviceId) => connection.ReadNumber(
        "SELECT 1 FROM known_devices WHERE account_id = $account AND device = $device", ("$account", accountId), ("$device", Tokens.Hash(deviceId))) is not null;

    public static void Forget(SqliteConnection connection, long accountId) =>
        connection.Run("DELETE FROM known_devices WHERE account_id = $account", ("$account", accountId));
}
