using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Makes and opens accounts. A game repeats a request whose answer got lost, so each action can be done twice and ends the same.
/// </summary>
internal sealed class IdentityService(Accounts accounts, Sessions sessions, PasswordResets resets) : IJsonService
{
    private const int MinSecretLength = 32;
    private const int MaxPasswordLength = 200;

    public async Task<JsonObject> Answer(ServiceCall call) => call.Action switch
    {
        "Login" => Reply(await Login(call)),
        "CreateAccount" => Reply(await CreateAccount(call)),
        "CreateGameAccount" or "RefreshAccount" => Reply(await Refresh(call)),
        "AttachCredentials" => Reply(await AttachEmail(call)),
        "ResetPassword" => await ResetPassword(call),
        "ChangePasswordWithToken" => Reply(await ChangePassword(call)),
        "DeleteAccount" => await Delete(call),
        "FacebookConnect" or "FacebookConnectLimited" => await Connect(call, CredentialType.Facebook),
        "GoogleConnect" => await Connect(call, CredentialType.Google),
        "AppleConnect" => await Connect(call, CredentialType.Apple),
        "BindAdId" => await Bind(call, "attribution_id", "AdId"),
        "BindAdvertisingId" => await Bind(call, "advertising_id", "AdvertisingId"),
        _ => throw new RefusedException(ErrorCodes.UnreadableRequest),
    };

    private Task<AccountView> Login(ServiceCall call)
    {
        var credentials = call.Parts("credentials").FirstOrDefault() ?? throw new RefusedException(ErrorCodes.AccountNotFound);
        string key = credentials.Text("credentialKey");
        var credential = credentials.Number("credentialType") == (long)CredentialType.Email
            ? FindByPassword(Accounts.CheckEmail(key), credentials.Text("credentialValue"))
            : accounts.Find(CredentialType.Device, key);
        return credential is null
            ? throw new RefusedException(ErrorCodes.AccountNotFound)
            : accounts.Change(connection => accounts.SignIn(connection, credential.AccountId, call.Number("appId")));
    }

    private Credential? FindByPassword(string email, string password)
    {
        var credential = accounts.Find(CredentialType.Email, email) ?? throw new RefusedException(ErrorCodes.UnknownEmail);
        return Passwords.IsRight(password, credential.Password) ? credential : null;
    }

    private Task<AccountView> CreateAccount(ServiceCall call)
    {
        var credentials = call.Parts("credentials").ToLookup(credential => credential.Number("credentialType"));
        string deviceKey = credentials[(long)CredentialType.Device].FirstOrDefault()?.Text("credentialKey") ?? "";
        if (deviceKey.Length < MinSecretLength)
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        var email = credentials[(long)CredentialType.Email].Select(ReadEmail).FirstOrDefault();
        return accounts.Change(connection =>
        {
            if (accounts.Find(connection, CredentialType.Device, deviceKey) is { } known)
            {
                return accounts.SignIn(connection, known.AccountId, call.Number("appId"));
            }

            long accountId = accounts.Create(connection);
            accounts.Attach(connection, accountId, CredentialType.Device, deviceKey);
            if (email is not null)
            {
                AttachEmail(connection, accountId, email);
            }

            return accounts.SignIn(connection, accountId, call.Number("appId"));
        });
    }

    private Task<AccountView> Refresh(ServiceCall call)
    {
        long accountId = sessions.RequireAccount(call.Text("sessionToken"));
        return accounts.Change(connection => accounts.SignIn(connection, accountId, call.Number("appId")));
    }

    private Task<AccountView> AttachEmail(ServiceCall call)
    {
        long accountId = sessions.RequireAccount(call.Text("sessionToken"));
        var email = call.Parts("credentials").Where(part => part.Number("credentialType") == (long)CredentialType.Email).Select(ReadEmail).FirstOrDefault()
            ?? throw new RefusedException(ErrorCodes.NoEmail);
        return accounts.Change(connection =>
        {
            accounts.RequireAlive(connection, accountId);
            AttachEmail(connection, accountId, email);
            return accounts.SignIn(connection, accountId, call.Number("appId"));
        });
    }

    private void AttachEmail(SqliteConnection connection, long accountId, NewEmail email)
    {
        if (accounts.Find(connection, CredentialType.Email, email.Address) is { } known)
        {
            if (known.AccountId != accountId || known.Password != email.PasswordHash)
            {
                throw new RefusedException(ErrorCodes.DuplicateEmail);
            }
        }
        else if (accounts.Has(connection, accountId, CredentialType.Email))
        {
            throw new RefusedException(ErrorCodes.CredentialTypeAlreadyAttached);
        }
        else
        {
            accounts.Attach(connection, accountId, CredentialType.Email, email.Address, email.PasswordHash);
        }
    }

    /// <summary>What opens the account goes to its address only, never into the answer.</summary>
    private async Task<JsonObject> ResetPassword(ServiceCall call)
    {
        string email = Accounts.CheckEmail(call.Text("email"));
        var credential = accounts.Find(CredentialType.Email, email);
        if (credential is not null)
        {
            await resets.Send(email, credential);
        }

        // Without mails the answer tells nothing of the address.
        return !resets.SendsMail ? throw new RefusedException(ErrorCodes.NoMail)
            : credential is null ? throw new RefusedException(ErrorCodes.UnknownEmail)
            : [];
    }

    private Task<AccountView> ChangePassword(ServiceCall call)
    {
        var (token, check) = (call.Text("token"), call.Text("hash"));
        string hash = Passwords.Hash(CheckPassword(call.Text("password")), resets.Find(token, check));
        return accounts.Change(connection =>
        {
            var credential = resets.Use(connection, token, check, hash) ?? throw new RefusedException(ErrorCodes.InvalidSession);
            accounts.SetPassword(connection, credential.Id, hash);
            return accounts.SignIn(connection, credential.AccountId, call.Number("appId"));
        });
    }

    private async Task<JsonObject> Delete(ServiceCall call)
    {
        await accounts.Delete(sessions.RequireAccount(call.Text("UserSessionToken")));
        return [];
    }

    /// <summary>
    /// Opens the account of a partner's user, or makes this account theirs. The partner's token is a secret that only their user's
    /// device holds, and stands for the user; ids that come beside it prove nothing.
    /// </summary>
    private Task<JsonObject> Connect(ServiceCall call, CredentialType partner)
    {
        string user = call.Text("AuthToken");
        if (user.Length < MinSecretLength)
        {
            throw new RefusedException(ErrorCodes.InvalidSession);
        }

        long accountId = sessions.Require(call).AccountId;
        return accounts.Change(connection =>
        {
            bool isNew = false;
            if (accounts.Find(connection, partner, user) is { } known)
            {
                accountId = known.AccountId;
            }
            else
            {
                accounts.RequireAlive(connection, accountId);
                if (accounts.Has(connection, accountId, partner))
                {
                    throw new RefusedException(ErrorCodes.CredentialTypeAlreadyAttached);
                }

                accounts.Attach(connection, accountId, partner, user);
                isNew = true;
            }

            var reply = Reply(accounts.SignIn(connection, accountId, call.Number("AppId")));
            reply["NewAccount"] = isNew;
            return reply;
        });
    }

    private async Task<JsonObject> Bind(ServiceCall call, string column, string key)
    {
        await accounts.BindAdvertisingId(sessions.Require(call).AccountId, column, call.Text(key));
        return [];
    }

    private static JsonObject Reply(AccountView account) => new() { ["Account"] = account.ToJson(), ["overrides"] = account.Overrides };

    private static string CheckPassword(string password) =>
        password.Length is > 0 and <= MaxPasswordLength ? password : throw new RefusedException(ErrorCodes.NoPassword);

    /// <summary>Checking and hashing passwords is slow, so it comes before the accounts are locked for all others.</summary>
    private NewEmail ReadEmail(ServiceCall credential)
    {
        string password = CheckPassword(credential.Text("credentialValue"));
        string address = Accounts.CheckEmail(credential.Text("credentialKey"));
        return new(address, Passwords.Hash(password, accounts.Find(CredentialType.Email, address)));
    }

    /// <summary>An address that shall open an account.</summary>
    private sealed record NewEmail(string Address, string PasswordHash);
}
