namespace Studio.Game;

/// <summary>
/// The client of the social service: who the player is to others, and who else is there. Each part of the service has a manager.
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

    /// <summary>The campaigns that run now and then.</summary>
    public LiveOpsManager LiveOps { get; } = new();

    public PushNotificationManager PushNotifications { get; }

    /// <summary>The sign-ins of other networks.</summary>
    public SocialNetworkManager SocialNetworks { get; } = new();

    /// <summary>The device's language, as the services name it.</summary>
    public string Language { get; private set; } = "";

    /// <summary>The game runs without the service: the player is alone with what the device knows.</summary>
    public bool IsOffline { get; private set; }

    /// <summary>Enters the player, and fills the managers from the answer.</summary>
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
            _log.Error($"No social service answers at {LocalHost}: the next start takes the game's own again");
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

    /// <summary>Gives the player another name and, unless it is empty, another face: a picture's name behind "Avatar:", or an address.</summary>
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

    /// <summary>The player is back: what happened meanwhile shows by itself.</summary>
    public void Resume()
    {
        if (Matches.Enabled)
        {
            Chat.CheckLine().WrapErrors();
            Matches.RefreshMatches(cleanMissingMatches: false).WrapErrors();
        }
    }

    /// <summary>Says good-bye to the services.</summary>
    public void TearDown() => Chat.TearDown();

    /// <summary>The work of each frame.</summary>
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

    /// <summary>Refuses an answer without the player's profile, whatever else it says.</summary>
    private static void RequireProfile(ServiceReply reply, PlayerProfile? me)
    {
        if (me is not { IsValid: true })
        {
            reply.ErrorCode = reply.Successful ? SocialErrorCodes.FailedToRetrievePlayerProfile : reply.ErrorCode;
            reply.Successful = false;
        }
    }
}
