namespace Studio.Game;

/// <summary>The game's side of the leagues: takes part once they are open, and keeps what is shown of them fresh.</summary>
public sealed partial class GameLeagueManager : IUpdateable
{
    private const float _secondsBetweenLooks = 3;

    /// <summary>A service that doesn't answer isn't asked again at once.</summary>
    private const double _secondsAfterFailure = 20;

    private static readonly Logger _log = Logger.For<GameLeagueManager>();

    private Task<bool> _refresh = Task.FromResult(true);
    private Task _work = Task.CompletedTask;
    private double _restsUntil;

    /// <summary>Grows with each change of the player's points: a table that was asked for before one is old.</summary>
    private int _changes;

    public LeagueManager Service => ServiceLocator.Social.Leagues;

    public bool IsEnabled => Service.IsEnabled;

    public bool IsRegistered => Service.IsRegistered;

    public float UpdateFrequencySeconds => _secondsBetweenLooks;

    /// <summary>The tier that the player is in.</summary>
    public LeagueTier? CurrentTier => Service.GetLeagueTier(Service.CurrentLeague);

    /// <summary>What is left of the season.</summary>
    public TimeSpan TimeTillNextLeague => Service.TimeLeft;

    /// <summary>The week before ended less than a day ago.</summary>
    public bool IsWeekNew => TimeTillNextLeague > TimeSpan.FromDays(6);

    /// <summary>The service has not begun the season yet that is on, as far as the game knows.</summary>
    private bool IsServiceBehind => Service.PlayerSeason is > 0 and var season && season < Service.CurrentSeason;

    /// <summary>The player's place, counted from 1; 0 without one, and -1 where there is no table.</summary>
    public int Position => IsEnabled && IsRegistered && Service.LeagueLeaderboard is { } table ? table.GetMyPosition() + 1 : -1;

    public Task<bool> Init() => Task.FromResult(true);

    /// <summary>Begins to follow the leagues. Nobody waits for their service.</summary>
    public void OnSessionStart()
    {
        if (IsEnabled)
        {
            UpdateManager.Instance.Register(this);
            Update();

            // The service may not have heard of what the player claimed before the game ended.
            TellOfClaims(Service.Me?.LeagueRewards.FindAll(reward => !reward.Claimed && GameState.Player.LeagueRewards.ContainsKey(reward.Season)) ?? []).WrapErrors();
        }
    }

    /// <summary>Does one thing at a time, and leaves a service that doesn't answer alone for a while.</summary>
    public void Update()
    {
        if (IsEnabled && _work.IsCompleted && GameApp.Current.Clock.RealTime >= _restsUntil && FindWork() is { } work)
        {
            _work = Try(work);
            _work.WrapErrors();
        }
    }

    /// <summary>Joins the leagues when they are open to the player.</summary>
    public async Task<bool> RegisterIfRequired() =>
        IsEnabled && !IsRegistered && Feature.IsUnlocked(KnownETs.FeatureLeagues) && await Service.RegisterForLeagues() && await RefreshLeaderboard();

    /// <summary>Asks for the table as it is now. Who asks meanwhile waits for the same answer, unless something has happened since.</summary>
    public async Task<bool> RefreshLeaderboard()
    {
        var running = _refresh;
        if (!running.IsCompleted)
        {
            if (!await running || Service.LeagueLeaderboard is { IsDirty: false })
            {
                return await running;
            }

            // All who waited see the change; the first of them asks again for the others.
            if (_refresh != running)
            {
                return await _refresh;
            }
        }

        return await (_refresh = Refresh());
    }

    /// <summary>Gives how the first season ended whose end the player has not seen, or null.</summary>
    public LeagueReward? GetFirstUnclaimedReward() =>
        Service.Me?.LeagueRewards.Find(reward => !reward.Claimed && !GameState.Player.LeagueRewards.ContainsKey(reward.Season));

    /// <summary>The player has seen how a season ended.</summary>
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

    /// <summary>Reminds the player of the season's last day, and tells of its end.</summary>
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

    /// <summary>The service forgets a prize then: it must not be lost with a game that is killed, or that another device goes on without.</summary>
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

    /// <summary>Joins, sends what was earned while the service was away, or asks for a new table; null when there is nothing to do.</summary>
    private Task<bool>? FindWork() =>
        !IsRegistered ? Feature.IsUnlocked(KnownETs.FeatureLeagues) ? RegisterIfRequired() : null
        : GameState.Player.LeaguePointsDue.Count > 0 ? SendPoints()
        : Service.LeagueLeaderboard is { } table && (table.IsDirty || table.IsStale || Service.PlayerSeason != Service.CurrentSeason) ? LookAtTable()
        : null;

    /// <summary>False also when the service goes on with a season that has ended: it needs some minutes after it was away itself.</summary>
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
