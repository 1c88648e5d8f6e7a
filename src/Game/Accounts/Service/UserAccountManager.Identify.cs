namespace Studio.Game;

/// <summary>Identifies the player when the game starts.</summary>
public sealed partial class UserAccountManager
{
    public async Task<IdentifyUserResult> Identify(long gameId, bool autoCreateAnonAccount)
    {
        _localAccountState = _localStorageDriver.LoadUserAccount() ?? new();
        if (_localAccountState.KnownUserAccounts.Count == 0)
        {
            return autoCreateAnonAccount
                ? Conclude(await CreateUserAccount(gameId, Guid.NewGuid().ToString()), IdentifyUserResultCode.NewInstall)
                : new();
        }

        if (!_localAccountState.KnownUserAccounts.TryGetValue(_localAccountState.ActiveUserAccount, out var account))
        {
            return new() { ResultCode = IdentifyUserResultCode.HasUserAccountButNoneActive };
        }

        var reply = account.SessionToken.Length == 0 || account.TokenExpired
            ? new AccountReply { ErrorCode = ServiceErrorCodes.ExpiredUserSessionToken }
            : await Open(account, gameId);
        if (reply.ErrorCode is ServiceErrorCodes.ExpiredUserSessionToken or ServiceErrorCodes.InvalidUserSessionToken)
        {
            // Only the service decides whether a session has expired, since the device's clock can be wrong.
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

        long playedBefore = _localAccountState.ActiveGameAccounts.GetValueOrDefault(reply.NewGameAccount!.AppId);
        var account = reply.UpdatedUserAccount!.GameAccounts.Find(account => account.GameAccountId == playedBefore) ?? reply.NewGameAccount;
        if (playedBefore != 0 && account.GameAccountId != playedBefore)
        {
            // Must happen before the new identity is saved. If the game ends in between, the next start repeats it.
            LocalSimulationManager.MovePlayer(playedBefore, account.GameAccountId);
        }

        UpdateActiveGameAccount(reply.UpdatedUserAccount, account);
        return new() { ResultCode = code, ActiveAccount = ActiveAccount, ActiveGameAccount = ActiveGameAccount, PlayerOverrides = reply.PlayerOverrides };
    }

    /// <param name="appId">The id of this app.</param>
    /// <param name="deviceKey">The key that opens the account from now on. If an account with this key exists, it is opened instead.</param>
    private Task<AccountReply> CreateUserAccount(long appId, string deviceKey) => PostCommand(ForAccount(new("CreateAccount")
    {
        Arguments = DeviceArguments(new()
        {
            ["appVersion"] = _appVersion,
            ["experimentState"] = _experimentState,
            ["credentials"] = new[] { Credential(UserAccountCredentialType.DeviceCredentials, deviceKey) },
            ["appId"] = appId,
        }),
    }));

    /// <summary>Renews the session. Creates a game account if the player hasn't played this app yet.</summary>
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

    /// <summary>
    /// Signs in again with the device's key. If the services have lost the account, for example after restoring a backup, they create a new one with
    /// the same key.
    /// </summary>
    private async Task<AccountReply> RecoverUserAccount(UserAccount account, long appId)
    {
        var credential = account.GetFirstCredential(UserAccountCredentialType.DeviceCredentials)
            ?? account.GetFirstCredential(UserAccountCredentialType.UnknownCredentialType);
        if (credential is null)
        {
            _log.Error("No suitable credentials found to reconnect to user account");
            return new AccountReply { ErrorCode = UserAccountErrorCodes.AccountRecoveryFailed };
        }

        var reply = await PostCommand(ForAccount(new("Login")
        {
            Arguments = DeviceArguments(new()
            {
                ["credentials"] = Credential(UserAccountCredentialType.DeviceCredentials, credential.CredentialKey),
                ["appId"] = appId,
            }),
        }));
        return reply.ErrorCode == UserAccountErrorCodes.AccountNotFound ? await CreateUserAccount(appId, credential.CredentialKey) : reply;
    }
}
