namespace Studio.Game;

/// <summary>What the account screens and the partners' sign-ins ask for.</summary>
public sealed partial class UserAccountManager
{
    /// <summary>Stays the same while the game runs: when an answer was lost, the services know by it who asks again for an address.</summary>
    private readonly string _madeUpPassword = Guid.NewGuid().ToString();

    /// <summary>Signs in to the account of an address.</summary>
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

    /// <summary>Lets the account be opened with an address from now on. Without a password one is made up, until it is reset.</summary>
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

    /// <summary>Has a link mailed with which the player chooses a new password.</summary>
    public Task<ServiceReply> SendEmailRecovery(string email) => PostCommand(new ServiceCommand<ServiceReply>("ResetPassword")
    {
        Arguments = DeviceArguments(new() { ["appId"] = _appId, ["email"] = email, ["deepLink"] = true }),
    });

    /// <summary>Asks to which account a mailed link belongs.</summary>
    public Task<LinkAccountReply> FindAccountOfLink(string token, string hash) => PostCommand(new ServiceCommand<LinkAccountReply>("FindAccountOfLink")
    {
        Arguments = new() { ["token"] = token, ["hash"] = hash },
        Read = (reply, json) => reply.Email = json.SafeGetString("email"),
    });

    /// <summary>Sets a new password and signs in, with what the mailed link holds.</summary>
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

    /// <summary>Deletes the account for good. The device hears of it at its next start.</summary>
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

    /// <summary>The account that the answer brings is the one that plays from now on.</summary>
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
                throw new FormatException("no account of this game");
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

    /// <summary>The services know these requests by other spellings, and want both tokens.</summary>
    private Dictionary<string, object?> PlayerArguments(Dictionary<string, object?> arguments) => new(
        new ServiceSender(_appId, GameSessionToken, UserSessionToken, _appVersion, GameApp.Current.Device.UniqueIdentifier).ToArguments().Concat(arguments));
}
