/*
 * Carries the result of a sign-in from Accounts.SignIn and turns it into the JSON that the game
 * reads.
 */
using System.Text.Json.Nodes;

namespace Studio.Backend;

/// <summary>An account as shown to its own player's game.</summary>
internal sealed record AccountView(
    long AccountId, long PlayerId, long AppId, Session Session, IReadOnlyList<CredentialView> Credentials, string Overrides)
{
    /// <summary>
    /// The one game account is still wrapped in an array. Overrides is left out, so callers must
    /// read it from the record.
    /// </summary>
    public JsonObject ToJson() => new()
    {
        ["AccountId"] = AccountId,
        ["sessionToken"] = Session.UserToken,
        ["sessionTokenExpires"] = Session.ExpiresOn.ToUnixTimeSeconds(),
        ["gameAccounts"] = new JsonArray(new JsonObject
        {
            ["GameAccountId"] = PlayerId,
            ["sessionToken"] = Session.GameToken,
            ["AppId"] = AppId,
        }),
        ["credentials"] = new JsonArray([.. Credentials.Select(credential => credential.ToJson())]),
    };
}
