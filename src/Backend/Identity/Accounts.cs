using System.Globalization;
using System.Net.Mail;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Manages the players' accounts. An account has credentials, and a game account for each app, whose id is the player's id.</summary>
internal sealed class Accounts(Database database, Sessions sessions, IEnumerable<IPlayerData> records, Vault vault, DiscoveryService discovery, TimeProvider time)
{
    private const string DevicePurpose = "device key";

    /// <summary>The first id of a human player. Lower ids belong to bots.</summary>
    private const long FirstPlayerId = 100_000;

    /// <summary>Runs a change of the accounts in a transaction.</summary>
    public Task<T> Change<T>(Func<SqliteConnection, T> work) => database.Change(work);

    /// <summary>Returns the normalised form of an email address. Throws if it is invalid.</summary>
    public static string CheckEmail(string email) => email.Trim().ToLowerInvariant() switch
    {
        "" => throw new RefusedException(ErrorCodes.NoEmail),
        { Length: <= 254 } address when MailAddress.TryCreate(address, out var parsed) && parsed.Address == address => address,
        _ => throw new RefusedException(ErrorCodes.InvalidEmail),
    };

    public long Create(SqliteConnection connection) => connection.ReadNumber(
        "INSERT INTO accounts (created_on) VALUES ($now) RETURNING account_id", ("$now", Now))!.Value;

    public Credential? Find(CredentialType type, string key)
    {
        using var connection = database.Open();
        return Find(connection, type, key);
    }

    public Credential? Find(SqliteConnection connection, CredentialType type, string key) => connection.ReadOne(
        row => new Credential(row.GetInt64(0), row.GetInt64(1), row.GetString(2)),
        "SELECT credential_id, account_id, password FROM credentials WHERE type = $type AND hash = $hash",
        ("$type", (long)type), ("$hash", Tokens.Hash(key)));

    /// <summary>Returns the credential for a device's key, or null if the key is unknown. Throws if it was revoked.</summary>
    public Credential? FindDevice(SqliteConnection connection, string key) =>
        Find(connection, CredentialType.EndedDevice, key) is null ? Find(connection, CredentialType.Device, key) : throw new RefusedException(ErrorCodes.AccountLocked);

    /// <summary>
    /// Revokes all credentials except the email address. The devices' keys stay in the database, so that nobody else can register them.
    /// </summary>
    public void EndKeys(SqliteConnection connection, long accountId)
    {
        connection.Run(
            "UPDATE credentials SET type = $ended WHERE account_id = $account AND type = $device",
            ("$account", accountId), ("$device", (long)CredentialType.Device), ("$ended", (long)CredentialType.EndedDevice));
        connection.Run(
            "DELETE FROM credentials WHERE account_id = $account AND type NOT IN ($ended, $email)",
            ("$account", accountId), ("$ended", (long)CredentialType.EndedDevice), ("$email", (long)CredentialType.Email));
    }

    public bool Has(SqliteConnection connection, long accountId, CredentialType type) => connection.ReadNumber(
        "SELECT 1 FROM credentials WHERE account_id = $account AND type = $type", ("$account", accountId), ("$type", (long)type)) is not null;

    /// <summary>
    /// Adds a credential that no account has yet. Device keys are stored encrypted, because they open the account on their own. The tokens of
    /// partners are only stored as hashes, since they are never needed again.
    /// </summary>
    public void Attach(SqliteConnection connection, long accountId, CredentialType type, string key, string passwordHash = "") => connection.Run(
        "INSERT INTO credentials (account_id, type, hash, key, password) VALUES ($account, $type, $hash, $key, $password)",
        ("$account", accountId), ("$type", (long)type), ("$hash", Tokens.Hash(key)),
        ("$key", vault.Encrypt(DevicePurpose, type is CredentialType.Device or CredentialType.Email ? key : "")),
        ("$password", passwordHash));

    public void SetPassword(SqliteConnection connection, long credentialId, string passwordHash) => connection.Run(
        "UPDATE credentials SET password = $password WHERE credential_id = $credential",
        ("$password", passwordHash), ("$credential", credentialId));

    /// <summary>Returns when a player's account was created, in Unix seconds.</summary>
    public long? FindCreation(SqliteConnection connection, long playerId) => connection.ReadNumber(
        "SELECT created_on FROM game_accounts JOIN accounts USING (account_id) WHERE player_id = $player", ("$player", playerId));

    /// <summary>Throws if the player has deleted the account.</summary>
    public void RequireAlive(SqliteConnection connection, long accountId)
    {
        if (connection.ReadNumber("SELECT deleted_on FROM accounts WHERE account_id = $account", ("$account", accountId)) is not null)
        {
            throw new RefusedException(ErrorCodes.AccountDeleted);
        }
    }

    /// <summary>
    /// Releases the email address, and deletes the player's data and saves. The device keys are kept, so that the devices can be told about the
    /// deletion.
    /// </summary>
    public Task Delete(long accountId) => database.Change(connection =>
    {
        connection.Run(
            "UPDATE accounts SET deleted_on = COALESCE(deleted_on, $now), attribution_id = NULL, advertising_id = NULL WHERE account_id = $account",
            ("$now", Now), ("$account", accountId));
        connection.Run(
            "DELETE FROM credentials WHERE account_id = $account AND type NOT IN ($device, $ended)",
            ("$account", accountId), ("$device", (long)CredentialType.Device), ("$ended", (long)CredentialType.EndedDevice));
        KnownDevices.Forget(connection, accountId);
        foreach (long playerId in connection.ReadAll(
            row => row.GetInt64(0), "SELECT player_id FROM game_accounts WHERE account_id = $account", ("$account", accountId)))
        {
            foreach (var data in records)
            {
                data.Forget(connection, playerId);
            }
        }
    });

    public Task BindAdvertisingId(long accountId, string column, string id) => database.Change(connection => connection.Run(
        column == "attribution_id"
            ? "UPDATE accounts SET attribution_id = $id WHERE account_id = $account"
            : "UPDATE accounts SET advertising_id = $id WHERE account_id = $account",
        ("$id", id), ("$account", accountId)));

    /// <summary>Returns true if the account has been opened on this device before.</summary>
    public bool IsKnown(long accountId, string deviceId)
    {
        using var connection = database.Open();
        return KnownDevices.Has(connection, accountId, deviceId);
    }

    /// <summary>Opens a session, and creates the game account for the app if there is none. Returns everything that the game may know.</summary>
    /// <param name="firstSession">See <see cref="Sessions.Open(SqliteConnection, long, long, long)"/>.</param>
    public AccountView SignIn(SqliteConnection connection, long accountId, long appId, long firstSession = 0)
    {
        RequireAlive(connection, accountId);

        // Otherwise, one person could create any number of players by inventing apps.
        if (!discovery.Knows(appId.ToString(CultureInfo.InvariantCulture)))
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        connection.Run(
            """
            INSERT INTO game_accounts (player_id, account_id, app_id)
            SELECT MAX($first, COALESCE((SELECT seq FROM sqlite_sequence WHERE name = 'game_accounts'), 0) + 1), $account, $app
            WHERE NOT EXISTS (SELECT 1 FROM game_accounts WHERE account_id = $account AND app_id = $app)
            """,
            ("$first", FirstPlayerId), ("$account", accountId), ("$app", appId));
        long playerId = connection.ReadNumber(
            "SELECT player_id FROM game_accounts WHERE account_id = $account AND app_id = $app", ("$account", accountId), ("$app", appId))!.Value;
        var credentials = ReadCredentials(connection, accountId);
        if (!credentials.Exists(credential => credential.Type == CredentialType.Device))
        {
            // The key can't be decrypted because the services' secret was lost. So the device gets a new one, which it adopts from the response.
            Attach(connection, accountId, CredentialType.Device, Tokens.Make());
            credentials = ReadCredentials(connection, accountId);
        }

        string overrides = connection.ReadOne(
            row => row.GetString(0), "SELECT overrides FROM accounts WHERE account_id = $account", ("$account", accountId))!;
        return new AccountView(accountId, playerId, appId, sessions.Open(connection, accountId, playerId, firstSession), credentials, overrides);
    }

    /// <summary>Returns the email address of an account, or an empty string.</summary>
    public string FindEmail(long accountId)
    {
        using var connection = database.Open();
        return ReadCredentials(connection, accountId).Find(credential => credential.Type == CredentialType.Email)?.Key ?? "";
    }

    private List<CredentialView> ReadCredentials(SqliteConnection connection, long accountId) => connection.ReadAll(
        row => new CredentialView(row.GetInt64(0), vault.Decrypt(DevicePurpose, (byte[])row[1]) ?? "", (CredentialType)row.GetInt32(2)),
        "SELECT credential_id, key, type FROM credentials WHERE account_id = $account AND type <> $ended ORDER BY credential_id",
        ("$account", accountId), ("$ended", (long)CredentialType.EndedDevice)).FindAll(credential => credential is not { Type: CredentialType.Device, Key: "" });

    private long Now => time.GetUtcNow().ToUnixTimeSeconds();
}
