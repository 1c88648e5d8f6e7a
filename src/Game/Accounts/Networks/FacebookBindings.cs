namespace Studio.Game;

/// <summary>
/// Signs in with the friends network. Its account can open the game's account, and the player's friends there become friends in the game. The
/// network's sign-in appears only once per start of the game.
/// </summary>
public sealed class FacebookBindings(UserAccountManager accounts, SocialManager social, bool isSimulatorBuild)
{
    private readonly ISignInPartner _partner = GameApp.Current.SignInPartners(UserAccountCredentialType.FacebookCredentials);
    private PartnerAccount? _account;
    private PartnerAccount? _limitedAccount;

    /// <summary>True if the game's account can be opened with the network's account.</summary>
    public bool IsLoggedIn => accounts.ActiveAccount?.GetFirstCredential(UserAccountCredentialType.FacebookCredentials) is not null;

    /// <summary>True if the player's profile is connected to the network.</summary>
    public bool IsConnected => social.Profiles.Me?.SNSettings?.Facebook is not null;

    /// <summary>Signs in with the network. Also connects the profile, unless that switches to another account.</summary>
    public async Task<FacebookLoginResult> Login(IReadOnlyList<string> permissions)
    {
        _account ??= await _partner.SignIn(permissions).UntilRestart();
        return await Login(_account, accounts.LoginWithFacebook, _ => Connect(permissions, confirmed: true));
    }

    /// <summary>Signs in without letting the network track the player in the game.</summary>
    public async Task<FacebookLoginResult> LoginLimited(IReadOnlyList<string> permissions)
    {
        _limitedAccount ??= await _partner.SignIn(permissions, isLimited: true).UntilRestart();
        return await Login(_limitedAccount, accounts.LoginWithFacebookLimited, LimitedConnect);
    }

    /// <summary>Connects the profile to the player's account in the network.</summary>
    /// <param name="permissions">The data that the game requests from the network.</param>
    /// <param name="confirmed">Whether this profile may replace another one that is already connected to the same network account.</param>
    public async Task<FacebookConnectResult> Connect(IReadOnlyList<string> permissions, bool confirmed)
    {
        _account ??= await _partner.SignIn(permissions).UntilRestart();
        return _account is not { } account ? new FacebookConnectResult { PlayerApproved = false } : await Connect("Facebook", new()
        {
            ["AuthToken"] = account.Token,
            ["FacebookUserId"] = account.UserId,
            ["Confirm"] = confirmed,
            ["IsSimulator"] = isSimulatorBuild,
        });
    }

    /// <summary>Adds friends who have joined the network since the last check.</summary>
    public Task RefreshFriends(IReadOnlyList<string> permissions) => IsConnected ? Connect(permissions, confirmed: false) : Task.CompletedTask;

    public Task<FacebookConnectResult> LimitedConnect(PartnerAccount account) => Connect("FacebookLimited", new()
    {
        ["AuthToken"] = account.Token,
        ["FacebookUserId"] = account.UserId,
        ["FullName"] = account.FullName,
        ["LastName"] = account.LastName,
        ["FirstName"] = account.FirstName,
        ["ImageUrl"] = account.ImageUrl,
        ["Email"] = account.Email,
    });

    public Task PromptInvite(string message) => _partner.Invite(message);

    private static async Task<FacebookLoginResult> Login(
        PartnerAccount? account, Func<string, long, Task<AccountReply>> login, Func<PartnerAccount, Task<FacebookConnectResult>> connect)
    {
        var result = new FacebookLoginResult { PlayerApproved = account is not null };
        if (account is not null)
        {
            var reply = await login(account.Token, account.UserId);
            (result.Successful, result.ErrorCode, result.DidSwitchAccounts) = (reply.Successful, reply.ErrorCode, reply.DidSwitchAccounts);
            if (reply is { Successful: true, DidSwitchAccounts: false })
            {
                result.ConnectResult = await connect(account);
            }
        }

        UserAccountManager.LogLoginCompleted(result);
        return result;
    }

    private async Task<FacebookConnectResult> Connect(string kind, Dictionary<string, object?> arguments)
    {
        var result = await social.PostCommand(new ServiceCommand<FacebookConnectResult>("SocialNetwork") { Arguments = new() { [kind] = arguments }, Read = Read });
        if (result is not { Successful: true, RequiresConfirm: false })
        {
            return result;
        }

        if (result.NewProfile is { } profile)
        {
            profile.SNSettings ??= new();
            profile.SNSettings.Facebook = result.Me;
            social.Profiles.UpdateMyProfile(profile);
        }

        result.NewFriends.ForEach(social.Friends.AddFriendLocal);
        return result;
    }

    private static void Read(FacebookConnectResult result, Dictionary<string, object?> json)
    {
        result.RequiresConfirm = json.SafeGetBool("RequiresConfirm");
        result.ExistingUser = PlayerProfile.Parse(json.SafeGetDict("ExistingProfile"));
        result.NewProfile = PlayerProfile.Parse(json.SafeGetDict("NewProfile"));
        result.NewFriends = MatchParticipant.ReadAll(json, "NewFriends", PlayerProfile.Parse);
        result.Me = json.SafeGetDict("FBMe") is { } user ? FacebookUser.Parse(user) : null;
    }
}
