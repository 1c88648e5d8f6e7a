/*
 * Represents one account with its session token, game accounts and credentials, and converts it to
 * and from JSON. Parse reads both the replies of the identity service and the copy kept on the
 * device, which Serialize writes, so the keys of the two methods must stay in step. Lookups in the
 * two lists return the first matching entry, which makes the list order significant. The text for
 * the player and the type for statistics rank the credentials differently.
 */
namespace Studio.Game;

/// <summary>A player's account with the company. It contains a game account for each app, and the credentials that open it.</summary>
public sealed class UserAccount
{
    private static readonly Logger _log = Logger.For<UserAccount>();

    /// <summary>
    /// The order is the ranking for GetActiveAccountDescriptionText: an account with Google and
    /// e-mail credentials is described by Google, while GetAccountCredentialsTypeForStats reports
    /// "email" for it. Device credentials are left out, so an account with nothing else gets the
    /// "unknown" text.
    /// </summary>
    private static readonly UserAccountCredentialType[] _described =
    [
        UserAccountCredentialType.AppleCredentials,
        UserAccountCredentialType.GoogleCredentials,
        UserAccountCredentialType.EmailCredentials,
        UserAccountCredentialType.FacebookCredentials,
    ];

    public long UserAccountId { get; init; }

    public string SessionToken { get; init; } = "";

    public DateTime SessionTokenExpires { get; init; }

    public List<GameAccount> GameAccounts { get; init; } = [];

    public List<UserAccountCredentials> AccountCredentials { get; init; } = [];

    /// <summary>True if the session token has expired according to the device's clock.</summary>
    public bool TokenExpired => GameApp.Current.Clock.UtcNow > SessionTokenExpires;

    /// <summary>"None" if the account has no e-mail address.</summary>
    public string Email => GetFirstCredential(UserAccountCredentialType.EmailCredentials)?.CredentialKey ?? "None";

    /// <summary>True if the account can also be opened from another device.</summary>
    public bool HasActiveNonDeviceCredential =>
        AccountCredentials.Exists(credential => credential.CredentialType != UserAccountCredentialType.DeviceCredentials);

    public static UserAccount Parse(Dictionary<string, object?> json) => new()
    {
        UserAccountId = json.SafeGetLong("AccountId"),
        SessionToken = json.SafeGetString("sessionToken"),
        SessionTokenExpires = json.SafeGetDateTime("sessionTokenExpires"),
        GameAccounts = ParseList(json, "gameAccounts", GameAccount.Parse, account => account.GameAccountId),
        AccountCredentials = ParseList(json, "credentials", UserAccountCredentials.Parse, credential => credential.CredentialId),
    };

    /// <summary>
    /// The expiry is written in whole Unix seconds, so fractions are lost. The zero offset takes
    /// the time as UTC; a value of kind Local would throw on a device whose own offset isn't zero.
    /// </summary>
    public Dictionary<string, object?> Serialize() => new()
    {
        ["AccountId"] = UserAccountId,
        ["sessionToken"] = SessionToken,
        ["sessionTokenExpires"] = new DateTimeOffset(SessionTokenExpires, TimeSpan.Zero).ToUnixTimeSeconds(),
        ["gameAccounts"] = GameAccounts.Select(account => account.Serialize()),
        ["credentials"] = AccountCredentials.Select(credential => credential.Serialize()),
    };

    /// <summary>Returns the player's game account in an app, or null.</summary>
    public GameAccount? GetMostRecentAccountForGameId(long appId) => GameAccounts.Find(account => account.AppId == appId);

    public UserAccountCredentials? GetFirstCredential(UserAccountCredentialType type) =>
        AccountCredentials.Find(credential => credential.CredentialType == type);

    /// <summary>
    /// The first match in this order wins. An account with only device credentials, or with none,
    /// counts as "guest".
    /// </summary>
    public string GetAccountCredentialsTypeForStats() =>
        Has(UserAccountCredentialType.FacebookCredentials) ? "facebook"
        : Has(UserAccountCredentialType.EmailCredentials) ? "email"
        : Has(UserAccountCredentialType.GoogleCredentials) ? "google"
        : Has(UserAccountCredentialType.AppleCredentials) ? "apple"
        : "guest";

    /// <summary>Returns a text that tells the player how the account is opened.</summary>
    public string GetActiveAccountDescriptionText() =>
        _described.Select(GetFirstCredential).FirstOrDefault(credential => credential is not null)?.GetAccountDescriptionText()
        ?? Loc.alize("account_login_info_unknown");

    private bool Has(UserAccountCredentialType type) => GetFirstCredential(type) is not null;

    /// <summary>
    /// A missing list becomes an empty one, so an account without credentials can still be read.
    /// </summary>
    private static List<T> ParseList<T>(Dictionary<string, object?> json, string key, Func<Dictionary<string, object?>, T> parse, Func<T, long> id)
    {
        var items = json.SafeGetList(key) ?? [];
        if (!items.TrueForAll(item => item is Dictionary<string, object?>))
        {
            _log.Error($"Some {key} of an account are not objects");
        }

        // Entries that aren't objects are dropped and the rest is kept. Of several items with the
        // same id the first one stays: ids 7, 7, 9 give two items.
        return [.. items.OfType<Dictionary<string, object?>>().Select(parse).DistinctBy(id)];
    }
}
