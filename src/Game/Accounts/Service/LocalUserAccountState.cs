using System.Globalization;

namespace Studio.Game;

/// <summary>The accounts that were used on this device, and which of them is active.</summary>
public sealed class LocalUserAccountState
{
    public Dictionary<long, UserAccount> KnownUserAccounts { get; init; } = [];

    /// <summary>-1 if there is none.</summary>
    public long ActiveUserAccount { get; set; } = -1;

    /// <summary>The active game account of each app.</summary>
    public Dictionary<long, long> ActiveGameAccounts { get; init; } = [];

    /// <summary>Throws a <see cref="FormatException"/> if the text doesn't have the format of <see cref="Serialize"/>.</summary>
    public static LocalUserAccountState Parse(string text)
    {
        if (Json.ReadStrictly(text) is not Dictionary<string, object?> json
            || json.SafeGetList("KnownUserAccounts") is not { } accounts
            || json.SafeGetDict("ActiveGameAccounts") is not { } games)
        {
            throw new FormatException("The list of accounts is missing");
        }

        return new()
        {
            KnownUserAccounts = accounts
                .Select(account => UserAccount.Parse(account as Dictionary<string, object?> ?? throw new FormatException("An account is not an object")))
                .DistinctBy(account => account.UserAccountId).ToDictionary(account => account.UserAccountId),
            ActiveUserAccount = json.SafeGetLong("ActiveUserAccount", -1),
            ActiveGameAccounts = games.ToDictionary(
                game => long.Parse(game.Key, CultureInfo.InvariantCulture),
                game => game.Value as long? ?? throw new FormatException("The id of a game account is not a number")),
        };
    }

    public string Serialize() => Json.Write(new Dictionary<string, object?>
    {
        ["KnownUserAccounts"] = KnownUserAccounts.Values.Select(account => account.Serialize()),
        ["ActiveUserAccount"] = ActiveUserAccount,
        ["ActiveGameAccounts"] = ActiveGameAccounts,
    });
}
