using System.Globalization;
using System.Net.Mail;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// The players' accounts: each has a game account per app, whose id is the player's, and the credentials that open it.
/// </summary>
internal sealed class Accounts(Database database, Sessions sessions, IEnumerable<IPlayerData> records, Vault vault, DiscoveryService discovery, TimeProvider time)
{
    private const string DevicePurpose = "device key";

    /// <summary>The first id of a person. Those below belong to bots.</summary>
    private const long FirstPlayerId = 100_000;

    /// <summary>Does a piece of work on the accounts wholly or not at all.</summary>
    public Task<T> Change<T>(Func<SqliteConnection, T> work) => database.Change(work);

    /// <summary>The form in which addresses are compared; refuses what is none.</summary>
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

    /// <summary>Gives what a device's key opens, or null for an unknown one; refuses one that has ended.</summary>
    public Credential? FindDevice(SqliteConnection connection, string key) =>
        Find(connection, CredentialType.EndedDevice, key) is null ? Find(connection, CredentialType.Device, key) : throw new RefusedException(ErrorCodes.AccountLocked);

    /// <summary>Only the address opens the account from now on. The devices' keys stay known: nobody else can take one.</summary>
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
    /// Adds a credential that no account has yet. A device's key opens the account by itself, so it is kept enciphered; a partner's token
    /// is not kept at all, since nobody needs it back.
    /// </summary>
    public void Attach(SqliteConnection connection, long accountId, CredentialType type, string key, string passwordHash = "") => connection.Run(
        "INSERT INTO credentials (account_id, type, hash, key, password) VALUES ($account, $type, $hash, $key, $password)",
        ("$account", accountId), ("$type", (long)type), ("$hash", Tokens.Hash(key)),
        ("$key", vault.Encrypt(DevicePurpose, type is CredentialType.Device or CredentialType.Email ? key : "")),
        ("$password", passwordHash));

    public void SetPassword(SqliteConnection connection, long credentialId, string passwordHash) => connection.Run(
        "UPDATE credentials SET password = $password WHERE credential_id = $credential",
        ("$password", passwordHash), ("$credential", credentialId));

    /// <summary>Tells when a player's account was made, in Unix seconds.</summary>
    public long? FindCreation(SqliteConnection connection, long playerId) => connection.ReadNumber(
        "SELECT created_on FROM game_accounts JOIN accounts USING (account_id) WHERE player_id = $player", ("$player", playerId));

    /// <summary>Refuses an account that its player has deleted.</summary>
    public void RequireAlive(SqliteConnection connection, long accountId)
    {
        if (connection.ReadNumber("SELECT deleted_on FROM accounts WHERE account_id = $account", ("$account", accountId)) is not null)
        {
            throw new RefusedException(ErrorCodes.AccountDeleted);
        }
    }

    /// <summary>Frees the address and forgets the player and the saves. The device's key stays, so that the device can be told.</summary>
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

    /// <summary>Whether an account has been opened on a device before.</summary>
    public bool IsKnown(long accountId, string deviceId)
    {
        using var connection = database.Open();
        return KnownDevices.Has(connection, accountId, deviceId);
    }

    /// <summary>Opens a session, with a game account for the app if there was none, and gives all that the game may know.</summary>
    /// <param name="firstSession">See <see cref="Sessions.Open(SqliteConnection, long, long, long)"/>.</param>
    public AccountView SignIn(SqliteConnection connection, long accountId, long appId, long firstSession = 0)
    {
        RequireAlive(connection, accountId);

        // Otherwise a person would be another player for each app that they invent.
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
            // The secret that the device's key was enciphered with is lost. The device takes over what it is told, so it gets another.
            Attach(connection, accountId, CredentialType.Device, Tokens.Make());
            credentials = ReadCredentials(connection, accountId);
        }

        string overrides = connection.ReadOne(
            row => row.GetString(0), "SELECT overrides FROM accounts WHERE account_id = $account", ("$account", accountId))!;
        return new AccountView(accountId, playerId, appId, sessions.Open(connection, accountId, playerId, firstSession), credentials, overrides);
    }

    /// <summary>The address by which an account is opened; empty for none.</summary>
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
