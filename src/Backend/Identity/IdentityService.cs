/*
 * Answers a game's account requests by routing the action name to one handler. A handler first
 * checks the request and the session or sign-in limits, then does slow password hashing, and only
 * then enters accounts.Change, where the database is read again and written. The handlers that
 * open an account end in a sign-in whose AccountView is turned into JSON by Reply. Repeated
 * requests are recognised by what the first one stored: a device key, an email with its hash, a
 * partner link or a used password link.
 */
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>
/// Creates and opens accounts. Games repeat a request if its response was lost, so each action must have the same result when it is repeated.
/// </summary>
internal sealed class IdentityService(
    Accounts accounts, Sessions sessions, Passwords passwords, SignInLimits limits, PasswordResets resets, Pushes pushes, TakeOvers takeOvers, Newcomers newcomers, DataFolder folder,
    ILogger<IdentityService> log, TimeProvider time)
    : IJsonService
{
    /// <summary>
    /// Applies to device keys and partner tokens. Both open an account without a password, so short
    /// ones that could be guessed are refused.
    /// </summary>
    private const int MinSecretLength = 32;
    private const int MaxKeyLength = 500;
    private const int MaxPasswordLength = 200;
    /// <summary>
    /// Lets the full-disk error be logged once a day, however many sign-ups are refused.
    /// </summary>
    private readonly Attempts _warnings = new(1, TimeSpan.FromDays(1), time);

    public async Task<JsonObject> Answer(ServiceCall call) => call.Action switch
    {
        "Login" => Reply(await Login(call)),
        "CreateAccount" => Reply(await CreateAccount(call)),
        "CreateGameAccount" or "RefreshAccount" => Reply(await Refresh(call)),
        "AttachCredentials" => Reply(await AttachEmail(call)),
        "ResetPassword" => ResetPassword(call),
        "FindAccountOfLink" => FindAccountOfLink(call),
        "ChangePasswordWithToken" => Reply(await ChangePassword(call)),
        "DeleteAccount" => await Delete(call),
        "FacebookConnect" or "FacebookConnectLimited" => await Connect(call, CredentialType.Facebook),
        "GoogleConnect" => await Connect(call, CredentialType.Google),
        "AppleConnect" => await Connect(call, CredentialType.Apple),
        "BindAdId" => await Bind(call, "attribution_id", "AdId"),
        "BindAdvertisingId" => await Bind(call, "advertising_id", "AdvertisingId"),
        _ => throw new RefusedException(ErrorCodes.UnreadableRequest),
    };

    /// <summary>
    /// Reads only the first credential of the request. An email needs its password, while any other
    /// type is looked up as a device key.
    /// </summary>
    private async Task<AccountView> Login(ServiceCall call)
    {
        var credentials = call.Parts("credentials").FirstOrDefault() ?? throw new RefusedException(ErrorCodes.AccountNotFound);
        string key = credentials.Text("credentialKey");
        if (credentials.Number("credentialType") == (long)CredentialType.Email)
        {
            // The password is checked before accounts.Change, because hashing is slow and would
            // hold up other accounts.
            long accountId = await FindByPassword(call, Accounts.CheckEmail(key), credentials.Text("credentialValue"));
            return await accounts.Change(connection => SignIn(connection, accountId, call));
        }

        // This path calls accounts.SignIn directly, so opening an account by its key doesn't add
        // the device to the known ones.
        return await accounts.Change(connection => accounts.FindDevice(connection, key) is { } credential
            ? accounts.SignIn(connection, credential.AccountId, call.Number("appId"))
            : throw new RefusedException(ErrorCodes.AccountNotFound));
    }

    /// <summary>Finds an account by its email address and password. After too many wrong guesses, all passwords are refused for a while.</summary>
    private async Task<long> FindByPassword(ServiceCall call, string email, string password)
    {
        // An unknown address is admitted only while MayAsk allows it, 50 times a minute for a
        // sender. After that the answer is the same as for a wrong password, so addresses can't be
        // probed in bulk.
        if (accounts.Find(CredentialType.Email, email) is not { } credential)
        {
            throw new RefusedException(limits.MayAsk(call.Sender) ? ErrorCodes.UnknownEmail : ErrorCodes.AccountNotFound);
        }

        // The device id is the game's own claim, so it counts only if this account has already
        // been opened on it. Otherwise it becomes empty, and MayGuess uses the limits of the
        // sender and the address.
        string device = call.Text("deviceId") is var id && accounts.IsKnown(credential.AccountId, id) ? id : "";
        // The length is tested first, so an overlong password uses up no attempt. The attempt is
        // taken before the slow comparison, so guesses sent in parallel are counted too.
        if (password.Length > MaxPasswordLength || !limits.MayGuess(call.Sender, email, device))
        {
            throw new RefusedException(ErrorCodes.AccountNotFound);
        }

        if (!await passwords.IsRight(password, credential.Password))
        {
            throw new RefusedException(ErrorCodes.AccountNotFound);
        }

        // Needs the same sender, email and device as MayGuess, or the attempt would be given back
        // to a different counter.
        limits.Forgive(call.Sender, email, device);
        return credential.AccountId;
    }

    /// <summary>
    /// The device key makes this repeatable: a second request with the same key opens the account
    /// that the first one created.
    /// </summary>
    private async Task<AccountView> CreateAccount(ServiceCall call)
    {
        var credentials = call.Parts("credentials").ToLookup(credential => credential.Number("credentialType"));
        string deviceKey = credentials[(long)CredentialType.Device].FirstOrDefault()?.Text("credentialKey") ?? "";
        // A missing key fails here too. Lengths from 32 to 500 pass.
        if (deviceKey.Length is < MinSecretLength or > MaxKeyLength)
        {
            throw new RefusedException(ErrorCodes.UnreadableRequest);
        }

        // No account has been created yet, so 0 makes ReadEmail count the hash against the sender
        // instead of an account.
        var email = credentials[(long)CredentialType.Email].FirstOrDefault() is { } wanted ? await ReadEmail(call, wanted, accountId: 0) : null;
        return await accounts.Change(connection =>
        {
            // Must come before the disk and join checks, so that a repeated request or an existing
            // player is neither refused nor counted as a newcomer. The email in the request is
            // ignored in this case.
            if (accounts.FindDevice(connection, deviceKey) is { } known)
            {
                return accounts.SignIn(connection, known.AccountId, call.Number("appId"));
            }

            if (!folder.HasRoomForNewcomers)
            {
                if (_warnings.Take(""))
                {
                    log.LogError("New players can't sign up, because the disk is nearly full. The remaining space is reserved for existing players");
                }

                throw new RefusedException(ErrorCodes.TooManyAccounts);
            }

            // Comes after the disk check, so a sign-up refused for lack of space doesn't use up
            // one of the sender's attempts.
            if (!limits.MayJoin(connection, call.Sender))
            {
                throw new RefusedException(ErrorCodes.TooManyAccounts);
            }

            long accountId = accounts.Create(connection);
            accounts.Attach(connection, accountId, CredentialType.Device, deviceKey);
            if (email is not null)
            {
                AttachEmail(connection, accountId, email);
            }

            var account = SignIn(connection, accountId, call);
            // Must follow SignIn, which supplies the PlayerId.
            newcomers.Enter(connection, account.PlayerId, call.Sender);
            return account;
        });
    }

    /// <summary>Opens an account, and remembers the device as known.</summary>
    private AccountView SignIn(SqliteConnection connection, long accountId, ServiceCall call, long firstSession = 0)
    {
        // Runs for email logins, new accounts, attached emails and changed passwords, which gives
        // the device its own password attempts later.
        KnownDevices.Add(connection, accountId, call.Text("deviceId"));
        return accounts.SignIn(connection, accountId, call.Number("appId"), firstSession);
    }

    /// <summary>
    /// Gives the account of a valid session a new sign-in, without asking for a credential.
    /// </summary>
    private Task<AccountView> Refresh(ServiceCall call)
    {
        long accountId = sessions.RequireAccount(call.Text("sessionToken"));
        return accounts.Change(connection => accounts.SignIn(connection, accountId, call.Number("appId")));
    }

    private async Task<AccountView> AttachEmail(ServiceCall call)
    {
        long accountId = sessions.RequireAccount(call.Text("sessionToken"));
        var wanted = call.Parts("credentials").FirstOrDefault(part => part.Number("credentialType") == (long)CredentialType.Email)
            ?? throw new RefusedException(ErrorCodes.NoEmail);
        var email = await ReadEmail(call, wanted, accountId);
        var game = sessions.FindGame(call.Text("sessionToken"));
        return await accounts.Change(connection =>
        {
            // The account may have been deleted while the password was being hashed, so it is
            // checked again inside the change.
            accounts.RequireAlive(connection, accountId);
            AttachEmail(connection, accountId, email);
            return SignIn(connection, accountId, call, game.First);
        });
    }

    /// <summary>
    /// An address already on this account with an equal hash is a repeated request and changes
    /// nothing. With another hash or another owner it is a duplicate. An account that already has a
    /// different address can't get a second one.
    /// </summary>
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

    /// <summary>Sends the link only to the email address. The response doesn't even say whether there is an account.</summary>
    private JsonObject ResetPassword(ServiceCall call)
    {
        string email = Accounts.CheckEmail(call.Text("email"));
        // Reaching the limit is not reported. The game gets the same response as if the mail had
        // been queued.
        if (limits.MayMail(call.Sender, email))
        {
            resets.Send(email);
        }

        // Without a mail host the mail is still queued and written to the folder, but the game is
        // told NoMail.
        return resets.SendsMail ? [] : throw new RefusedException(ErrorCodes.NoMail);
    }

    /// <summary>Returns the email address of the account to which a password link belongs.</summary>
    private JsonObject FindAccountOfLink(ServiceCall call) => resets.Find(call.Text("token"), call.Text("hash")) is { } credential
        ? new() { ["email"] = accounts.FindEmail(credential.AccountId) }
        : throw new RefusedException(ErrorCodes.UnreadableRequest);

    /// <summary>
    /// Sets a new password and closes all other sessions, because someone else may have obtained a key. The requesting game gets a new session.
    /// </summary>
    private async Task<AccountView> ChangePassword(ServiceCall call)
    {
        var (token, check) = (call.Text("token"), call.Text("hash"));
        string password = CheckPassword(call.Text("password"));
        // Refuses a bad link before the slow work. Use checks it again inside the change, since it
        // may expire or be used in the meantime.
        var found = resets.Find(token, check) ?? throw new RefusedException(ErrorCodes.InvalidSession);
        // Passing the found credential lets a repeated password produce the stored hash, which Use
        // requires for a used link.
        string hash = await passwords.Hash(password, found);
        var game = sessions.FindGame(call.Text("sessionToken"));

        // Lets the account's other devices save their progress before their sessions are closed.
        await Task.WhenAll(pushes.FindPlayers(found.AccountId).Select(player => takeOvers.CallAway(player, game.First)));
        var (account, isFirst) = await accounts.Change(connection =>
        {
            var (credential, isFirst) = resets.Use(connection, token, check, hash) ?? throw new RefusedException(ErrorCodes.InvalidSession);
            // A repeat with the same password arrives with isFirst false and only signs in.
            // Otherwise it would end keys and sessions created since the first request.
            if (isFirst)
            {
                accounts.SetPassword(connection, credential.Id, hash);
                accounts.EndKeys(connection, credential.AccountId);
                sessions.EndOthers(connection, credential.AccountId, game);
            }

            // Comes after EndOthers, so that the new session isn't closed with the old ones.
            return (SignIn(connection, credential.AccountId, call, game.First), isFirst);
        });
        // Connections are closed only once the change has succeeded, so a failed one disconnects
        // nobody.
        if (isFirst)
        {
            pushes.CloseOthers(account.AccountId, game.First);
        }

        return account;
    }

    private async Task<JsonObject> Delete(ServiceCall call)
    {
        long accountId = sessions.RequireAccount(call.Text("UserSessionToken"));
        await accounts.Delete(accountId);
        // No session is spared here, unlike after a password change, because the account is gone.
        pushes.CloseOthers(accountId);
        return [];
    }

    /// <summary>
    /// Opens the account that belongs to a partner's user, or links this account to that user. The token is a secret that only the user's device
    /// knows, so it identifies the user. Any ids sent with it prove nothing.
    /// </summary>
    private Task<JsonObject> Connect(ServiceCall call, CredentialType partner)
    {
        string user = call.Text("AuthToken");
        if (user.Length < MinSecretLength)
        {
            throw new RefusedException(ErrorCodes.InvalidSession);
        }

        long accountId = sessions.Require(call).AccountId;
        var game = sessions.FindGame(call.Text("UserSessionToken"));
        return accounts.Change(connection =>
        {
            bool isNew = false;
            // An existing link wins over the current session. If the game is in account 7 and the
            // user is linked to account 3, account 3 is opened and NewAccount is false. Without a
            // link, the user is attached to account 7 and NewAccount is true.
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

            var reply = Reply(accounts.SignIn(connection, accountId, call.Number("AppId"), game.First));
            reply["NewAccount"] = isNew;
            return reply;
        });
    }

    /// <summary>
    /// The column is a constant chosen in Answer; only the id comes from the request.
    /// </summary>
    private async Task<JsonObject> Bind(ServiceCall call, string column, string key)
    {
        string id = call.Text(key);
        await accounts.BindAdvertisingId(sessions.Require(call).AccountId, column, id.Length <= MaxKeyLength ? id : throw new RefusedException(ErrorCodes.UnreadableRequest));
        return [];
    }

    private static JsonObject Reply(AccountView account) => new() { ["Account"] = account.ToJson(), ["overrides"] = account.Overrides };

    /// <summary>
    /// For new passwords only, from 1 to 200 characters.
    /// </summary>
    private static string CheckPassword(string password) =>
        password.Length is > 0 and <= MaxPasswordLength ? password : throw new RefusedException(ErrorCodes.NoPassword);

    /// <summary>
    /// Hashing passwords is slow, so it is done before the transaction blocks other accounts. For an address that belongs to another account, the
    /// password isn't compared, since the response time would reveal whether it is right.
    /// </summary>
    private async Task<NewEmail> ReadEmail(ServiceCall call, ServiceCall credential, long accountId)
    {
        string password = CheckPassword(credential.Text("credentialValue"));
        string address = Accounts.CheckEmail(credential.Text("credentialKey"));
        var known = accounts.Find(CredentialType.Email, address);
        // Takes an attempt only after the cheap checks have passed. Passing the account's own
        // credential makes a repeated request yield the stored hash, which AttachEmail compares.
        return !limits.MayHash(call.Sender, accountId) ? throw new RefusedException(ErrorCodes.UnreadableRequest)
            : new(address, await passwords.Hash(password, known?.AccountId == accountId ? known : null));
    }

    /// <summary>An email address that will be added to an account.</summary>
    private sealed record NewEmail(string Address, string PasswordHash);
}
