namespace Studio.Game;

/// <summary>Requests made by the account screens and the partner sign-ins.</summary>
public sealed partial class UserAccountManager
{
    /// <summary>
    /// Used until the player sets a password. It stays the same while the game runs, so that the services recognize a retry after a lost answer.
    /// </summary>
    private readonly string _madeUpPassword = Guid.NewGuid().ToString();

    /// <summary>Signs in with an e-mail address.</summary>
    public Task<AccountReply> LoginToUserAccount(string email, string password) => SignIn(
        new("Login")
        {
            Arguments = DeviceArguments(new()
            {
                ["sessionToken"] = UserSessionToken,
                ["credentials"] = Credential(UserAccountCredentialType.EmailCredentials, email, password),
                ["appId"] = _appId,
            }),
        },
        _ => ServiceLocator.Ads.TrackLogin("email"));

    /// <summary>Adds an e-mail address as a credential of the account. Without a password, a random one is used until the player resets it.</summary>
    public Task<AccountReply> AttachEmail(string email, string password) => SignIn(
        new("AttachCredentials")
        {
            Arguments = DeviceArguments(new()
            {
                ["appId"] = _appId,
                ["sessionToken"] = UserSessionToken,
                ["credentials"] = Credential(
                    UserAccountCredentialType.EmailCredentials, email, password.Length == 0 ? _madeUpPassword : password),
            }),
        },
        _ => ServiceLocator.Ads.TrackSignUp("email"));

    /// <summary>Sends the player a mail with a password-reset link.</summary>
    public Task<ServiceReply> SendEmailRecovery(string email) => PostCommand(new ServiceCommand<ServiceReply>("ResetPassword")
    {
        Arguments = DeviceArguments(new() { ["appId"] = _appId, ["email"] = email, ["deepLink"] = true }),
    });

    /// <summary>Returns the account that a mailed link belongs to.</summary>
    public Task<LinkAccountReply> FindAccountOfLink(string token, string hash) => PostCommand(new ServiceCommand<LinkAccountReply>("FindAccountOfLink")
    {
        Arguments = new() { ["token"] = token, ["hash"] = hash },
        Read = (reply, json) => reply.Email = json.SafeGetString("email"),
    });

    /// <summary>Sets a new password and signs in, using the token and hash from the mailed link.</summary>
    public Task<AccountReply> ChangePasswordWithToken(string token, string hash, string newPassword) => SignIn(new("ChangePasswordWithToken")
    {
        Arguments = DeviceArguments(new()
        {
            ["sessionToken"] = UserSessionToken,
            ["token"] = token,
            ["hash"] = hash,
            ["password"] = newPassword,
            ["appId"] = _appId,
        }),
    });

    public Task<AccountReply> LoginWithFacebook(string authToken, long socialUserId) =>
        Connect("FacebookConnect", new() { ["AuthToken"] = authToken, ["FacebookUserId"] = socialUserId }, "facebook");

    public Task<AccountReply> LoginWithFacebookLimited(string authToken, long socialUserId) =>
        Connect("FacebookConnectLimited", new() { ["AuthToken"] = authToken, ["FacebookUserId"] = socialUserId }, "facebook");

    public Task<AccountReply> ConnectWithGoogle(string authToken, string authCode) =>
        Connect("GoogleConnect", new() { ["AuthToken"] = authToken, ["AuthCode"] = authCode }, null);

    public Task<AccountReply> ConnectWithApple(string authToken) => Connect("AppleConnect", new() { ["AuthToken"] = authToken }, "apple");

    /// <summary>Deletes the account permanently. The device finds out at its next start.</summary>
    public Task<ServiceReply> DeleteUserAccount() => PostCommand(new ServiceCommand<ServiceReply>("DeleteAccount") { Arguments = PlayerArguments([]) });

    public Task<ServiceReply> BindAdjustId(string adId) =>
        PostCommand(new ServiceCommand<ServiceReply>("BindAdId") { Arguments = PlayerArguments(new() { ["AdId"] = adId }) });

    public Task<ServiceReply> BindAdvertisingId(string advertisingId) =>
        PostCommand(new ServiceCommand<ServiceReply>("BindAdvertisingId") { Arguments = PlayerArguments(new() { ["AdvertisingId"] = advertisingId }) });

    private Task<AccountReply> Connect(string action, Dictionary<string, object?> arguments, string? adMethod) => SignIn(
        new(action) { Arguments = PlayerArguments(arguments) },
        reply =>
        {
            if (adMethod is not null && reply.DidSwitchAccounts)
            {
                ServiceLocator.Ads.TrackLogin(adMethod);
            }
            else if (adMethod is not null)
            {
                ServiceLocator.Ads.TrackSignUp(adMethod);
            }
        });

    /// <summary>Sends the request and makes the account in the reply the active one.</summary>
    private async Task<AccountReply> SignIn(ServiceCommand<AccountReply> command, Action<AccountReply>? onSuccess = null)
    {
        var reply = await PostCommand(ForAccount(command));
        if (reply.Successful)
        {
            reply.DidSwitchAccounts = ActiveAccount?.UserAccountId != reply.UpdatedUserAccount!.UserAccountId;
            UpdateActiveGameAccount(reply.UpdatedUserAccount, reply.NewGameAccount!);
            onSuccess?.Invoke(reply);
        }

        return reply;
    }

    private static ServiceCommand<AccountReply> ForAccount(ServiceCommand<AccountReply> command) => new(command.ActionName)
    {
        Arguments = command.Arguments,
        Read = (reply, json) =>
        {
            reply.IsNewAccount = json.SafeGetBool("NewAccount");
            reply.PlayerOverrides = json.SafeGetString("overrides");
            reply.UpdatedUserAccount = json.SafeGetDict("Account") is { } account ? UserAccount.Parse(account) : null;
            reply.NewGameAccount = reply.UpdatedUserAccount?.GetMostRecentAccountForGameId(GameConstants.AppId);
            if (reply.Successful && reply.NewGameAccount is null)
            {
                throw new FormatException("the reply contains no account for this game");
            }
        },
    };

    private static Dictionary<string, object?> Credential(UserAccountCredentialType type, string key, string? value = null)
    {
        var credential = new Dictionary<string, object?> { ["credentialType"] = (int)type, ["credentialKey"] = key };
        if (value is not null)
        {
            credential["credentialValue"] = value;
        }

        return credential;
    }

    private static Dictionary<string, object?> DeviceArguments(Dictionary<string, object?> arguments) => new(arguments.Prepend(
        new("deviceModel", GameApp.Current.Device.Model)).Prepend(
        new("platform", ServiceClient.Platform)).Prepend(
        new("deviceId", GameApp.Current.Device.UniqueIdentifier)));

    /// <summary>For these requests, the services expect other key names and both session tokens.</summary>
    private Dictionary<string, object?> PlayerArguments(Dictionary<string, object?> arguments) => new(
        new ServiceSender(_appId, GameSessionToken, UserSessionToken, _appVersion, GameApp.Current.Device.UniqueIdentifier).ToArguments().Concat(arguments));
}
