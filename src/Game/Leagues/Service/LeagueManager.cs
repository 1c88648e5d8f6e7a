namespace Studio.Game;

/// <summary>The client of the leagues: their rules, where the player stands, and the table of the player's group.</summary>
public sealed class LeagueManager(SocialManager social) : ILeaderboardContainer
{
    private static readonly Logger _log = Logger.For<LeagueManager>();

    private ITimeProvider _time = null!;

    /// <summary>The service has told something new of the player.</summary>
    public event Action<PlayerProfile>? OnMyProfileUpdated;

    /// <summary>Tells that another table has come.</summary>
    public event Action? OnLeaderboardUpdated;

    /// <summary>The service has leagues, and this game understands their rules.</summary>
    public bool IsEnabled { get; private set; }

    public LeagueConfiguration? Configuration { get; private set; }

    /// <summary>The table of the player's group; null until one has come.</summary>
    public EventLeaderboard? LeagueLeaderboard { get; private set; }

    /// <summary>The player's profile as the leagues last told it.</summary>
    public PlayerProfile? Me { get; private set; }

    public long PlayerId => Me?.PlayerId ?? -1;

    public bool IsRegistered => CurrentLeague.Length > 0;

    public string CurrentLeague => Me?.CurrentLeague ?? "";

    /// <summary>The season that runs; -1 without leagues.</summary>
    public int CurrentSeason => Configuration?.GetSeason(Now) ?? -1;

    /// <summary>The season that the profile is from.</summary>
    public int PlayerSeason => Me?.LeagueSeason ?? 0;

    /// <summary>What is left of the season; less than nothing once it has ended.</summary>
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

    /// <summary>The tier's place on the ladder; 0 for one that isn't there.</summary>
    public int GetLeagueTierIndex(string tierId) => Math.Max(Configuration?.Tiers.FindIndex(tier => tier.Id == tierId) ?? 0, 0);

    public LeagueReward? GetRewardForSeason(int season) => Me?.LeagueRewards.Find(reward => reward.Season == season);

    public LeagueReward? GetFirstUnclaimedReward() => Me?.LeagueRewards.Find(reward => !reward.Claimed);

    public Task<bool> RegisterForLeagues() => Post("Register");

    public Task<bool> RefreshLeaderboard() => Post("Refresh", new() { ["AdToken"] = NewToken() });

    /// <summary>Adds points. The service counts them once for each token, however often it is asked.</summary>
    public async Task<LeagueReply> UpdateScore(int amount, string token)
    {
        _log.Info($"Updating league score by amount {amount}");
        return await PostCommand("IncrementScore", new() { ["AdToken"] = token, ["Amount"] = amount });
    }

    /// <summary>Tells that the player has seen how a season ended.</summary>
    public Task<bool> ClaimLeagueReward(LeagueReward reward) => Post("ClaimRewards", new() { ["AdToken"] = NewToken(), ["Season"] = reward.Season });

    /// <summary>Changes something for a trial; the service must allow it.</summary>
    public Task<bool> AdminAction(string actionType) => Post("AdminAction", new() { ["AdminActionType"] = actionType });

    public static string NewToken() => Guid.NewGuid().ToString();

    /// <summary>Gives null, and says why, for a table that can't be read.</summary>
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

    /// <summary>An answer that refuses tells of the player all the same, as far as it tells anything.</summary>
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
