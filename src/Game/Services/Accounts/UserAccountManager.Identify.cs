/*
 * Turns the account data stored on the device into a signed-in player, or into a result code that
 * says why there is none. Identify loads the local state first, because the later steps read it.
 * It then sends one of three requests: create an account, open the active one, or log in again
 * with a stored credential once the session has ended. Conclude turns the reply into the result
 * and, on success, makes the chosen game account the active one.
 */
namespace Studio.Game;

/// <summary>Finds out who plays when the game starts.</summary>
public sealed partial class UserAccountManager
{
    public async Task<IdentifyUserResult> Identify(long gameId, bool autoCreateAnonAccount)
    {
        // With nothing stored, an empty state takes over, so a first start falls into the branch
        // for no known accounts.
        _localAccountState = _localStorageDriver.LoadUserAccount() ?? new();
        if (_localAccountState.KnownUserAccounts.Count == 0)
        {
            // Without permission to create an account, the caller gets a default result and no
            // request is sent.
            return autoCreateAnonAccount ? Conclude(await CreateUserAccount(gameId), IdentifyUserResultCode.NewInstall) : new();
        }

        if (!_localAccountState.KnownUserAccounts.TryGetValue(_localAccountState.ActiveUserAccount, out var account))
        {
            return new() { ResultCode = IdentifyUserResultCode.HasUserAccountButNoneActive };
        }

        // An empty or expired token skips the request. The made-up reply carries the same error
        // code that the service would send, so both cases reach the recovery below.
        var reply = account.SessionToken.Length == 0 || account.TokenExpired
            ? new AccountReply { ErrorCode = ServiceErrorCodes.ExpiredUserSessionToken }
            : await Open(account, gameId);
        // Only these two codes lead to a new login. Others, such as a timeout (1001), go straight
        // to Conclude and end as ErrorOccurred.
        if (reply.ErrorCode is ServiceErrorCodes.ExpiredUserSessionToken or ServiceErrorCodes.InvalidUserSessionToken)
        {
            // The service decides whether a session lives on: the device's clock can be wrong.
            _log.Info($"The session of account {account.UserAccountId} has ended");
            reply = await RecoverUserAccount(account, gameId);
        }

        return Conclude(reply, IdentifyUserResultCode.ActiveAccount);
    }

    private IdentifyUserResult Conclude(AccountReply reply, IdentifyUserResultCode code)
    {
        if (!reply.Successful)
        {
            return new() { ResultCode = IdentifyUserResultCode.ErrorOccurred, ErrorCode = reply.ErrorCode };
        }

        // The game account last played on this device wins over the one in the reply. If account
        // 42 is stored for the app and the reply names 43, 42 stays active as long as the updated
        // user account still lists it; otherwise 43 is used. A successful reply must therefore
        // contain both accounts.
        long playedBefore = _localAccountState.ActiveGameAccounts.GetValueOrDefault(reply.NewGameAccount!.AppId);
        UpdateActiveGameAccount(
            reply.UpdatedUserAccount!,
            reply.UpdatedUserAccount!.GameAccounts.Find(account => account.GameAccountId == playedBefore) ?? reply.NewGameAccount);
        return new() { ResultCode = code, ActiveAccount = ActiveAccount, ActiveGameAccount = ActiveGameAccount, PlayerOverrides = reply.PlayerOverrides };
    }

    /// <summary>
    /// Each call generates a new random key as the device credential. RecoverUserAccount later
    /// depends on such a key.
    /// </summary>
    private Task<AccountReply> CreateUserAccount(long appId) => PostCommand(ForAccount(new("CreateAccount")
    {
        Arguments = DeviceArguments(new()
        {
            ["appVersion"] = _appVersion,
            ["experimentState"] = _experimentState,
            ["credentials"] = new[] { Credential(UserAccountCredentialType.DeviceCredentials, Guid.NewGuid().ToString()) },
            ["appId"] = appId,
        }),
    }));

    /// <summary>Renews the session, and joins the app if the account has not played it yet.</summary>
    private Task<AccountReply> Open(UserAccount account, long appId) => PostCommand(ForAccount(
        account.GetMostRecentAccountForGameId(appId) is not null
            ? new("RefreshAccount")
            {
                Arguments = new() { ["sessionToken"] = account.SessionToken, ["appId"] = appId, ["experimentState"] = _experimentState },
            }
            : new("CreateGameAccount")
            {
                Arguments = DeviceArguments(new()
                {
                    ["sessionToken"] = account.SessionToken,
                    ["appVersion"] = _appVersion,
                    ["appId"] = appId,
                    ["experimentState"] = _experimentState,
                }),
            }));

    /// <summary>Signs in anew with the key that the device got with the account.</summary>
    private Task<AccountReply> RecoverUserAccount(UserAccount account, long appId)
    {
        // A credential of unknown type serves as fallback, but the login below sends either one as
        // a device credential.
        var credential = account.GetFirstCredential(UserAccountCredentialType.DeviceCredentials)
            ?? account.GetFirstCredential(UserAccountCredentialType.UnknownCredentialType);
        if (credential is null)
        {
            _log.Error("No suitable credentials found to reconnect to user account");
            // No request is sent here. Conclude passes this code on to the caller like a service
            // error.
            return Task.FromResult(new AccountReply { ErrorCode = UserAccountErrorCodes.AccountRecoveryFailed });
        }

        return PostCommand(ForAccount(new("Login")
        {
            Arguments = DeviceArguments(new()
            {
                ["credentials"] = Credential(UserAccountCredentialType.DeviceCredentials, credential.CredentialKey),
                ["appId"] = appId,
            }),
        }));
    }
}
