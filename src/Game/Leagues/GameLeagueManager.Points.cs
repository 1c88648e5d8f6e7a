namespace Studio.Game;

// Earning league points. They are stored in the player record until the service has counted them.
public sealed partial class GameLeagueManager
{
    /// <summary>Flag that makes the button in the feature bar pulse once.</summary>
    public const string PointsUpdatedFlag = "league_points_updated";

    /// <summary>
    /// Marks a grant whose points are final, because the player has already seen or received them. Campaigns and boosters don't change them.
    /// </summary>
    internal const string Credited = "Credited";

    private DuePoints<LeaguePoints> Due => field ??= new(
        () => ServiceLocator.Leagues == this ? GameState.Player.LeaguePointsDue : [], Send, points => KeepLeaguePointsCommand.CreateCounted(points.Receipt));

    /// <summary>
    /// True if the player can earn points. If the player couldn't join the leagues yet, for example while offline, the points are stored until that
    /// is possible.
    /// </summary>
    private bool CanEarn => IsEnabled && (IsRegistered || Feature.IsUnlocked(KnownETs.FeatureLeagues));

    /// <summary>Returns the factor that active campaigns apply to an action's points. The bonuses of several campaigns are added.</summary>
    public static double GetModifierForAction(string action)
    {
        double modifier = 1;
        foreach (var effect in ServiceLocator.Social.LiveOps.GetCurrentActiveEvents().SelectMany(instance => instance.Effects))
        {
            if (effect is LeaguePointsModifierLiveOpsEffect points && points.IsFor(action)
                && (effect.Requirements is null || ServiceLocator.Requirements.CheckVisibleAndUnlocked(effect.Requirements, GameState.Player, GameTime.Now).Successful))
            {
                modifier += points.Multiplier - 1;
            }
        }

        return modifier;
    }

    /// <summary>Returns the points for an action, or -1 if there are none.</summary>
    public int GetLeaguePointsForAction(string action, int quantity, bool includeBooster)
    {
        int points = quantity * (Service.Configuration?.ScoringActions.FindLast(known => known.ScoringName == action)?.ScoringAmount ?? -1);
        if (points < 1)
        {
            return -1;
        }

        points = Scale(points, (float)GetModifierForAction(action));
        return includeBooster ? Scale(points, BoosterFactor) : points;
    }

    /// <summary>Returns the points that a grant of league points is worth.</summary>
    public int GetPointsOf(Grant grant, bool includeBooster) =>
        grant.GrantSubject == Credited ? grant.GrantAmount
            : grant.GrantSubject.Length > 0 && GetLeaguePointsForAction(grant.GrantSubject, 1, includeBooster) is > 0 and var points ? points
            : includeBooster ? Scale(grant.GrantAmount, BoosterFactor) : grant.GrantAmount;

    /// <summary>Credits a grant of league points.</summary>
    /// <returns>
    /// The credited points, or null if there are none. Show these to the player, because the same grant could be worth more or less later.
    /// </returns>
    public Grant? Credit(Grant grant)
    {
        bool isFixed = grant.GrantSubject == Credited;
        int points = isFixed || grant.GrantSubject.Length == 0 ? grant.GrantAmount : GetLeaguePointsForAction(grant.GrantSubject, 1, includeBooster: false);
        if (!CanEarn || points < 1)
        {
            return null;
        }

        int total = isFixed ? points : Scale(points, BoosterFactor);
        Earn(points, total, grant.GrantSubject).WrapErrors();
        return new(grant) { GrantSubject = Credited, GrantAmount = total };
    }

    public int GetLeaguePointsForWinChallenges(string difficulty, int stake) =>
        GetLeaguePointsForAction(FormattableString.Invariant($"Win{difficulty}StakesMatch{stake}"), 1, includeBooster: false);

    /// <summary>Credits the points for an action. Returns false if there are none, or if the service hasn't counted them yet.</summary>
    public async Task<bool> LogLeagueAction(string action, int baseMultiplier) =>
        GetLeaguePointsForAction(action, 1, includeBooster: false) is >= 0 and var points && await GivePoints(points, baseMultiplier, action);

    /// <summary>Credits a number of points, increased by an active booster.</summary>
    public async Task<bool> GivePoints(int points, int baseMultiplier, string logAction)
    {
        if (!CanEarn || baseMultiplier < 1 || points < 0)
        {
            return false;
        }

        int earned = points * baseMultiplier;
        return await Earn(earned, Scale(earned, BoosterFactor), logAction);
    }

    /// <summary>Adds points to the player record and sends them to the service. Returns false if the service hasn't counted them yet.</summary>
    public async Task<bool> UpdateScore(int amount)
    {
        List<PlayerCommand> commands =
            [KeepLeaguePointsCommand.Create(new() { Receipt = PointsReceipts.Make("league"), Season = Service.CurrentSeason, Amount = amount })];
        if (amount > 0)
        {
            commands.Add(SetFlagCommand.Create(PointsUpdatedFlag, 1));
        }

        await PlayerCommand.EnqueueTogether([.. commands]);
        return await SendPoints();
    }

    /// <summary>
    /// Sends all points that the service hasn't counted yet. Returns false if the service doesn't answer or hasn't begun the season yet.
    /// </summary>
    public async Task<bool> SendPoints()
    {
        if (GameState.Player.LeaguePointsDue.Count > 0 && IsRegistered && IsServiceBehind)
        {
            await RefreshLeaderboard();
        }

        return await Due.Send(IsEnabled && IsRegistered);
    }

    /// <summary>Marks the leaderboard as outdated, so that it is requested again when it is next needed.</summary>
    public void DirtyLeaderboard()
    {
        _changes++;
        if (IsEnabled && IsRegistered)
        {
            Service.LeagueLeaderboard?.MarkDirty();
        }
    }

    /// <summary>The factor that an active booster applies to all points.</summary>
    private static float BoosterFactor => GameState.Player.LeagueBooster is { MultiplierPercent: > 0 } booster && booster.IsRunning(GameTime.Now)
        ? (booster.MultiplierPercent + 100) / 100f
        : 1;

    private static int Scale(int points, float factor) => (int)MathF.Round(factor * points);

    private Task<bool> Earn(int earned, int total, string action)
    {
        Stats.Count(
            StatsAction.leagues_add_points,
            (StatsProp.quantity, earned), (StatsProp.source, action), (StatsProp.leagues_booster_quantity, total - earned));
        return UpdateScore(total);
    }

    /// <summary>
    /// Sends points to the service. Points from a season that has ended are discarded. Points for a season that the service hasn't begun wait until
    /// it does. If the season is still in the future, the clock was ahead when the points were earned, so they count for the current season.
    /// </summary>
    private async Task<ServiceReply> Send(LeaguePoints points)
    {
        if (IsServiceBehind && points.Season > Service.PlayerSeason)
        {
            return new() { ErrorCode = ServiceErrorCodes.RequestTimedOutErrorCode };
        }

        int season = IsServiceBehind ? Service.PlayerSeason : Service.CurrentSeason;
        var reply = points.Season >= season ? await Service.UpdateScore(points.Amount, points.Receipt) : new() { Successful = true };
        if (reply.Successful)
        {
            DirtyLeaderboard();
        }
        else if (reply.ErrorCode == ServiceErrorCodes.EarnedTooFast && GameState.Player.LeaguePointsDue.Where(due => due.Season == season).ToList() is { Count: > 0 } late)
        {
            // The season may end before the service accepts these points and those queued behind them. In that case, they count for the next season.
            await PlayerCommand.EnqueueTogether([.. late.Select(due => KeepLeaguePointsCommand.CreateDelayed(due, season + 1))]);
        }

        return reply;
    }
}
