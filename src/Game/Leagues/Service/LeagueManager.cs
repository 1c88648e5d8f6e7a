namespace Studio.Game;

/// <summary>The client of the league service: the rules of the leagues, the player's tier, and the leaderboard of the player's group.</summary>
public sealed class LeagueManager(SocialManager social) : ILeaderboardContainer
{
    private static readonly Logger _log = Logger.For<LeagueManager>();

    private ITimeProvider _time = null!;

    /// <summary>Raised when the service has sent the player's updated profile.</summary>
    public event Action<PlayerProfile>? OnMyProfileUpdated;

    /// <summary>Raised when a new leaderboard has been received.</summary>
    public event Action? OnLeaderboardUpdated;

    /// <summary>True if the service has leagues and this version of the game understands their rules.</summary>
    public bool IsEnabled { get; private set; }

    public LeagueConfiguration? Configuration { get; private set; }

    /// <summary>The leaderboard of the player's group, or null if none has been received yet.</summary>
    public EventLeaderboard? LeagueLeaderboard { get; private set; }

    /// <summary>The player's profile as last sent by the league service.</summary>
    public PlayerProfile? Me { get; private set; }

    public long PlayerId => Me?.PlayerId ?? -1;

    public bool IsRegistered => CurrentLeague.Length > 0;

    public string CurrentLeague => Me?.CurrentLeague ?? "";

    /// <summary>The current season, or -1 if there are no leagues.</summary>
    public int CurrentSeason => Configuration?.GetSeason(Now) ?? -1;

    /// <summary>The season for which the player's profile was last updated.</summary>
    public int PlayerSeason => Me?.LeagueSeason ?? 0;

    /// <summary>The time until the season ends. Negative if it has already ended.</summary>
    public TimeSpan TimeLeft => TimeSpan.FromSeconds(Configuration is { } rules ? rules.GetEndOf(CurrentSeason) - Now : 0);

    private long Now => (long)_time.GetGameTime().ToUnixTime();

    public void Init(InitSocialResult result, ITimeProvider time)
    {
        _time = time;
        Me = result.Me;
        Configuration = result.RawResponse.SafeGetDict("League") is { } raw ? LeagueConfiguration.Parse(raw) : null;
        IsEnabled = Configuration is not null;
        if (IsEnabled)
        {
            _log.Info($"The leagues are in season {CurrentSeason}, and the player of season {PlayerSeason} is in the tier '{CurrentLeague}'");
            LoadLeagueLeaderboard(result.RawResponse.SafeGetDict("LeagueLeaderboard"));
        }
    }

    public LeagueTier? GetLeagueTier(string tierId) => Configuration?.Tiers.Find(tier => tier.Id == tierId);

    /// <summary>Returns the tier's index, or 0 for an unknown tier.</summary>
    public int GetLeagueTierIndex(string tierId) => Math.Max(Configuration?.Tiers.FindIndex(tier => tier.Id == tierId) ?? 0, 0);

    public LeagueReward? GetRewardForSeason(int season) => Me?.LeagueRewards.Find(reward => reward.Season == season);

    public LeagueReward? GetFirstUnclaimedReward() => Me?.LeagueRewards.Find(reward => !reward.Claimed);

    public Task<bool> RegisterForLeagues() => Post("Register");

    public Task<bool> RefreshLeaderboard() => Post("Refresh", new() { ["AdToken"] = NewToken() });

    /// <summary>Adds points. The service counts each token only once, however often the request is repeated.</summary>
    public async Task<LeagueReply> UpdateScore(int amount, string token)
    {
        _log.Info($"Updating league score by amount {amount}");
        return await PostCommand("IncrementScore", new() { ["AdToken"] = token, ["Amount"] = amount });
    }

    /// <summary>Reports that the player has seen a season's result.</summary>
    public Task<bool> ClaimLeagueReward(LeagueReward reward) => Post("ClaimRewards", new() { ["AdToken"] = NewToken(), ["Season"] = reward.Season });

    /// <summary>Changes the player's league for tests. The service must allow it.</summary>
    public Task<bool> AdminAction(string actionType) => Post("AdminAction", new() { ["AdminActionType"] = actionType });

    public static string NewToken() => Guid.NewGuid().ToString();

    /// <summary>Returns null and logs an error if the event id or the scores are missing.</summary>
    public static EventLeaderboard? ReadLeaderboard(Dictionary<string, object?> raw, ILeaderboardContainer container)
    {
        long id = raw.SafeGetLong("EventId", -1);
        if (id < 0 || raw.SafeGetList("Scores") is not { } scores)
        {
            _log.Error(id < 0 ? "Leaderboard was missing event id" : "Missing scores");
            return null;
        }

        var table = new EventLeaderboard { EventId = id };
        if (!table.Parse(scores, container))
        {
            _log.Error("Failed to parse league leaderboard");
        }

        return table;
    }

    private void LoadLeagueLeaderboard(Dictionary<string, object?>? raw)
    {
        if (raw is not null && ReadLeaderboard(raw, this) is { } table)
        {
            LeagueLeaderboard = table;
            OnLeaderboardUpdated?.Invoke();
        }
    }

    private async Task<bool> Post(string action, Dictionary<string, object?>? arguments = null)
    {
        bool isDone = (await PostCommand(action, arguments ?? [])).Successful;
        _log.Info($"The league service {(isDone ? "accepted" : "rejected")} {action}");
        return isDone;
    }

    private Task<LeagueReply> PostCommand(string action, Dictionary<string, object?> arguments) => social.IsOffline
        ? Task.FromResult(new LeagueReply { ErrorCode = ServiceErrorCodes.RequestTimedOutErrorCode })
        : social.PostCommand(new ServiceCommand<LeagueReply>("League") { Query = new() { ["LeagueAction"] = action }, Arguments = arguments, Read = Read });

    /// <summary>Even if the service refuses a request, its reply may contain the player's profile.</summary>
    private void Read(LeagueReply reply, Dictionary<string, object?> json)
    {
        reply.MyUpdatedState = PlayerProfile.Parse(json.SafeGetDict("Player"));
        if (reply.MyUpdatedState is { IsValid: true } me)
        {
            UpdateMyState(me);
            LoadLeagueLeaderboard(json.SafeGetDict("Leaderboard"));
        }
        else if (reply.Successful)
        {
            throw new FormatException("Player");
        }
    }

    private void UpdateMyState(PlayerProfile profile)
    {
        Me = profile;
        if (social.Profiles.Me is { } shown && shown.CurrentLeague != profile.CurrentLeague)
        {
            shown.CurrentLeague = profile.CurrentLeague;
        }

        OnMyProfileUpdated?.Invoke(profile);
    }
}
