namespace Studio.Game;

/// <summary>
/// The client of the social service, which manages the player's profile and contact with other players. Each part of the service has its own manager.
/// </summary>
public sealed partial class SocialManager
{
    private static readonly Logger _log = Logger.For<SocialManager>();

    private ServiceClient _client = ServiceClient.None;

    public SocialManager()
    {
        Profiles = new(this);
        Friends = new(this);
        Bots = new(this);
        Matches = new(this);
        Teams = new(this);
        Chat = new(this);
        Leaderboards = new(this);
        PushNotifications = new(this);
        Leagues = new(this);
        Events = new(this);
    }

    public ProfileManager Profiles { get; }

    public FriendManager Friends { get; }

    public BotManager Bots { get; }

    public MatchManager Matches { get; }

    public TeamManager Teams { get; }

    public ChatManager Chat { get; }

    public LeaderboardManager Leaderboards { get; }

    public LeagueManager Leagues { get; }

    public EventManager Events { get; }

    /// <summary>The campaigns.</summary>
    public LiveOpsManager LiveOps { get; } = new();

    public PushNotificationManager PushNotifications { get; }

    /// <summary>The sign-ins with other networks.</summary>
    public SocialNetworkManager SocialNetworks { get; } = new();

    /// <summary>The device's language, in the code that the services use.</summary>
    public string Language { get; private set; } = "";

    /// <summary>True if the game runs without the social service and only uses data on the device.</summary>
    public bool IsOffline { get; private set; }

    /// <summary>Signs the player in to the service, and initializes the managers from the reply.</summary>
    public async Task<InitSocialResult> Init(
        long appId,
        string gameSessionToken,
        string userSessionToken,
        string appVersion,
        string deviceId,
        string clientMeta,
        int level,
        bool allowBotsInLeagues,
        string language,
        ITimeProvider timeProvider,
        bool isSimulatorBuild,
        Dictionary<string, int> defaultMatchmakingScores,
        UserAccountManager accounts,
        bool isOffline,
        IEnumerable<long>? unsettledEvents = null)
    {
        Language = language;
        IsOffline = isOffline;
        _client = new(
            GameConstants.CompressSocialCalls ? "SocialCompressed" : "Social",
            new ServiceSender(appId, gameSessionToken, userSessionToken, appVersion, deviceId).ToArguments(language),
            isSigned: true,
            FindLocalService());
        var result = isOffline
            ? new InitSocialResult { Successful = true, Me = PlayerProfile.CreateOfflinePlayer() }
            : await PostCommand(new ServiceCommand<InitSocialResult>("Init")
            {
                Arguments = new()
                {
                    ["ClientMeta"] = clientMeta,
                    ["Level"] = level,
                    ["DefaultMatchmakingScores"] = defaultMatchmakingScores,
                    ["UnsettledEvents"] = unsettledEvents?.ToList() ?? [],
                    ["AllowBotsInLeagues"] = allowBotsInLeagues,
                    ["Language"] = ServiceLocator.Preferences.Locale,
                    ["UtcOffset"] = (int)GameApp.Current.Clock.UtcOffset.TotalSeconds,
                },
                Read = Read,
            });
        if (!result.Successful && UseLocalSocial)
        {
            _log.Error($"The social service at {LocalHost} doesn't respond. The next start will use the game's default one again");
            UseLocalSocial = false;
        }

        if (result.Successful)
        {
            Profiles.Init(result);
            Friends.Init(result);
            Bots.Init(result);
            LiveOps.Init(result, timeProvider);
            Teams.Init(result);
            Matches.Init(result);
            Chat.Init(result, gameSessionToken);
            PushNotifications.Init(deviceId).WrapErrors();
            SocialNetworks.Init(accounts, this, isSimulatorBuild);
            Leagues.Init(result, timeProvider);
            Events.Init(result, timeProvider);
        }

        return result;
    }

    /// <summary>
    /// Changes the player's name and, unless <paramref name="profileIcon"/> is empty, the avatar: "Avatar:" with the name of a picture, or an
    /// address.
    /// </summary>
    public Task<UpdateScreenNameResult> UpdateScreenName(string newScreenName, string profileIcon)
    {
        string face = profileIcon.Length > 0 ? profileIcon : Profiles.Me?.AvatarUrl ?? "";
        Stats.Count(
            StatsAction.profile_updated,
            (StatsProp.name, newScreenName), (StatsProp.photo, face.StartsWith(PlayerProfile.CannedAvatar, StringComparison.Ordinal) ? face : "custom"));
        var arguments = new Dictionary<string, object?> { ["NewScreenName"] = newScreenName };
        if (profileIcon.Length > 0)
        {
            arguments["AvatarUrl"] = profileIcon;
        }

        return ChangeProfile("UpdateScreenName", arguments);
    }

    public Task<TReply> PostCommand<TReply>(ServiceCommand<TReply> command) where TReply : ServiceReply, new() => _client.Post(command);

    /// <summary>Updates matches and chat after the player returns to the game.</summary>
    public void Resume()
    {
        if (Matches.Enabled)
        {
            Chat.CheckLine().WrapErrors();
            Matches.RefreshMatches(cleanMissingMatches: false).WrapErrors();
        }
    }

    /// <summary>Closes the connection to the services.</summary>
    public void TearDown() => Chat.TearDown();

    public void Update()
    {
    }

    private static void Read(InitSocialResult result, Dictionary<string, object?> json)
    {
        result.RawResponse = json;
        result.IsNew = json.SafeGetBool("IsNew");
        result.Me = PlayerProfile.Parse(json.SafeGetDict("CurrentPlayer"));
        result.Friends = [.. (json.SafeGetList("Friends") ?? []).Select(friend => PlayerProfile.Parse(friend as Dictionary<string, object?>)).OfType<PlayerProfile>()];
        result.Bots = json.SafeGetPidList("Bots") ?? [];
        RequireProfile(result, result.Me);
    }

    /// <summary>Turns a reply without a valid player profile into a failure.</summary>
    private static void RequireProfile(ServiceReply reply, PlayerProfile? me)
    {
        if (me is not { IsValid: true })
        {
            reply.ErrorCode = reply.Successful ? SocialErrorCodes.FailedToRetrievePlayerProfile : reply.ErrorCode;
            reply.Successful = false;
        }
    }
}
