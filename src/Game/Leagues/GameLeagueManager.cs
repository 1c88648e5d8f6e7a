namespace Studio.Game;

/// <summary>The game's logic for the leagues: joins them once they are unlocked, and keeps the leaderboard up to date.</summary>
public sealed partial class GameLeagueManager : IUpdateable
{
    private const float _secondsBetweenLooks = 3;

    /// <summary>Seconds to wait after a failed request.</summary>
    private const double _secondsAfterFailure = 20;

    private static readonly Logger _log = Logger.For<GameLeagueManager>();

    private Task<bool> _refresh = Task.FromResult(true);
    private Task _work = Task.CompletedTask;
    private double _restsUntil;

    /// <summary>Incremented with each change of the player's points. A leaderboard that was requested before a change is outdated.</summary>
    private int _changes;

    public LeagueManager Service => ServiceLocator.Social.Leagues;

    public bool IsEnabled => Service.IsEnabled;

    public bool IsRegistered => Service.IsRegistered;

    public float UpdateFrequencySeconds => _secondsBetweenLooks;

    /// <summary>The player's tier.</summary>
    public LeagueTier? CurrentTier => Service.GetLeagueTier(Service.CurrentLeague);

    /// <summary>The time until the season ends.</summary>
    public TimeSpan TimeTillNextLeague => Service.TimeLeft;

    /// <summary>True on the first day of a season.</summary>
    public bool IsWeekNew => TimeTillNextLeague > TimeSpan.FromDays(6);

    /// <summary>True if the service hasn't begun the current season yet.</summary>
    private bool IsServiceBehind => Service.PlayerSeason is > 0 and var season && season < Service.CurrentSeason;

    /// <summary>The player's rank, starting at 1. 0 if the player has none, and -1 if there is no leaderboard.</summary>
    public int Position => IsEnabled && IsRegistered && Service.LeagueLeaderboard is { } table ? table.GetMyPosition() + 1 : -1;

    public Task<bool> Init() => Task.FromResult(true);

    /// <summary>Starts updating the leagues in the background.</summary>
    public void OnSessionStart()
    {
        if (IsEnabled)
        {
            UpdateManager.Instance.Register(this);
            Update();

            // The game may have been closed before the service was told about claimed rewards.
            TellOfClaims(Service.Me?.LeagueRewards.FindAll(reward => !reward.Claimed && GameState.Player.LeagueRewards.ContainsKey(reward.Season)) ?? []).WrapErrors();
        }
    }

    /// <summary>Runs one task at a time, and pauses for a while after a failure.</summary>
    public void Update()
    {
        if (IsEnabled && _work.IsCompleted && GameApp.Current.Clock.RealTime >= _restsUntil && FindWork() is { } work)
        {
            _work = Try(work);
            _work.WrapErrors();
        }
    }

    /// <summary>Joins the leagues if they are unlocked for the player.</summary>
    public async Task<bool> RegisterIfRequired() =>
        IsEnabled && !IsRegistered && Feature.IsUnlocked(KnownETs.FeatureLeagues) && await Service.RegisterForLeagues() && await RefreshLeaderboard();

    /// <summary>
    /// Requests the current leaderboard. Calls during a running request share its result, unless the player's points have changed since.
    /// </summary>
    public async Task<bool> RefreshLeaderboard()
    {
        var running = _refresh;
        if (!running.IsCompleted)
        {
            if (!await running || Service.LeagueLeaderboard is { IsDirty: false })
            {
                return await running;
            }

            // All waiting callers notice the change, but only the first one sends another request.
            if (_refresh != running)
            {
                return await _refresh;
            }
        }

        return await (_refresh = Refresh());
    }

    /// <summary>Returns the first season result that the player hasn't seen, or null.</summary>
    public LeagueReward? GetFirstUnclaimedReward() =>
        Service.Me?.LeagueRewards.Find(reward => !reward.Claimed && !GameState.Player.LeagueRewards.ContainsKey(reward.Season));

    /// <summary>Records that the player has seen a season's result.</summary>
    public async Task<bool> MarkLeagueRewardSeen(LeagueReward? reward, int score)
    {
        if (reward is null)
        {
            return false;
        }

        Stats.Count(
            StatsAction.leagues_view_end_week_sequence,
            (StatsProp.season_id, reward.Season),
            (StatsProp.position, reward.Position),
            (StatsProp.points, score),
            (StatsProp.result, reward.DidPromote ? "promoted" : reward.DidDemote ? "relegated" : "maintained"),
            (StatsProp.next_league, reward.NewLeague));

        return await TellOfClaims([reward]);
    }

    /// <summary>Schedules notifications shortly before the season ends, and when it has ended.</summary>
    public void ScheduleLocalNotifications()
    {
        if (!IsEnabled || !IsRegistered || TimeTillNextLeague <= TimeSpan.Zero)
        {
            return;
        }

        const int hoursBeforeEnd = 36;
        const int hourOfDay = 17;
        var now = ServiceLocator.Time.GetGameTime();
        var end = now + TimeTillNextLeague;
        var reminder = GameTime.ToUtc(GameTime.ToLocal(end.AddHours(-hoursBeforeEnd)).Date.AddHours(hourOfDay));
        Schedule(end, "league_ended", "ended");
        if (reminder > now)
        {
            Schedule(reminder, "league_ending_soon", "ending");
        }
    }

    public Task<bool> AdminFillLeagueWithBots() => TakeAdminAction("FillLeagueWithBots");

    public Task<bool> AdminFinishLeague() => TakeAdminAction("SimulateEnd");

    public Task<bool> AdminIncreaseLeague() => TakeAdminAction("AddLeagueTier");

    public Task<bool> AdminDecreaseLeague() => TakeAdminAction("SubLeagueTier");

    /// <summary>
    /// Reports claimed rewards to the service, which then deletes them. The player record is saved to the cloud first, so that the rewards can't be
    /// lost if the game is killed or another device takes over.
    /// </summary>
    private async Task<bool> TellOfClaims(IReadOnlyList<LeagueReward> rewards)
    {
        bool isTold = rewards.Count == 0 || await ServiceLocator.SimulationManager.SaveToCloud();
        foreach (var reward in isTold ? rewards : [])
        {
            isTold &= await Service.ClaimLeagueReward(reward);
        }

        return isTold;
    }

    private static void Schedule(DateTime time, string key, string detail) =>
        ServiceLocator.LocalNotifs.ScheduleLocalNotification(time, Loc.alize(LocalizationSheet.Notifications, key), "", "", "leagues", detail, "", isLastCall: detail == "ending");

    private async Task<bool> TakeAdminAction(string action)
    {
        bool isDone = await Service.AdminAction(action);
        DirtyLeaderboard();
        return isDone;
    }

    private async Task<bool> Refresh()
    {
        int known = _changes;
        bool isFresh = await Service.RefreshLeaderboard();
        if (known != _changes)
        {
            Service.LeagueLeaderboard?.MarkDirty();
        }

        return isFresh;
    }

    /// <summary>Joins the leagues, sends pending points or requests a new leaderboard. Returns null if there is nothing to do.</summary>
    private Task<bool>? FindWork() =>
        !IsRegistered ? Feature.IsUnlocked(KnownETs.FeatureLeagues) ? RegisterIfRequired() : null
        : GameState.Player.LeaguePointsDue.Count > 0 ? SendPoints()
        : Service.LeagueLeaderboard is { } table && (table.IsDirty || table.IsStale || Service.PlayerSeason != Service.CurrentSeason) ? LookAtTable()
        : null;

    /// <summary>
    /// Refreshes the leaderboard. Also returns false if the service is still in the last season, because it needs some minutes to catch up after it
    /// was unavailable.
    /// </summary>
    private async Task<bool> LookAtTable() => await RefreshLeaderboard() && !IsServiceBehind;

    private async Task Try(Task<bool> work)
    {
        bool isDone = false;
        try
        {
            isDone = await work;
        }
        finally
        {
            _restsUntil = isDone ? 0 : GameApp.Current.Clock.RealTime + _secondsAfterFailure;
        }
    }
}
