namespace Studio.Game;

// What the player earns. It is kept with the player until the service has counted it.
public sealed partial class GameLeagueManager
{
    /// <summary>The HUD's button pulses once when it finds this flag.</summary>
    public const string PointsUpdatedFlag = "league_points_updated";

    /// <summary>Stands in a grant whose points are what the player was shown or has got, and no campaign or booster adds to them.</summary>
    internal const string Credited = "Credited";

    private DuePoints<LeaguePoints> Due => field ??= new(
        () => ServiceLocator.Leagues == this ? GameState.Player.LeaguePointsDue : [], Send, points => KeepLeaguePointsCommand.CreateCounted(points.Receipt));

    /// <summary>Whether points count. Those of players who can't join yet, as without the service, are kept until they have.</summary>
    private bool CanEarn => IsEnabled && (IsRegistered || Feature.IsUnlocked(KnownETs.FeatureLeagues));

    /// <summary>How many times as much an action brings by the campaigns that run; what they add adds up.</summary>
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

    /// <summary>Gives what an action brings, or -1 for nothing.</summary>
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

    /// <summary>Gives what a grant of league points brings.</summary>
    public int GetPointsOf(Grant grant, bool includeBooster) =>
        grant.GrantSubject == Credited ? grant.GrantAmount
            : grant.GrantSubject.Length > 0 && GetLeaguePointsForAction(grant.GrantSubject, 1, includeBooster) is > 0 and var points ? points
            : includeBooster ? Scale(grant.GrantAmount, BoosterFactor) : grant.GrantAmount;

    /// <summary>Earns what a grant of league points brings.</summary>
    /// <returns>What was credited; null for nothing. Later the same would perhaps bring more or less.</returns>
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

    /// <summary>Earns what an action brings; false when that is nothing, or the service has not counted it yet.</summary>
    public async Task<bool> LogLeagueAction(string action, int baseMultiplier) =>
        GetLeaguePointsForAction(action, 1, includeBooster: false) is >= 0 and var points && await GivePoints(points, baseMultiplier, action);

    /// <summary>Earns a number of points; a booster that runs adds to them.</summary>
    public async Task<bool> GivePoints(int points, int baseMultiplier, string logAction)
    {
        if (!CanEarn || baseMultiplier < 1 || points < 0)
        {
            return false;
        }

        int earned = points * baseMultiplier;
        return await Earn(earned, Scale(earned, BoosterFactor), logAction);
    }

    /// <summary>Adds points and tells all that wants to know of them; false when the service has not counted them yet.</summary>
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

    /// <summary>Sends what the service has not counted yet; false when it doesn't answer, or has yet to begin the season.</summary>
    public async Task<bool> SendPoints()
    {
        if (GameState.Player.LeaguePointsDue.Count > 0 && IsRegistered && IsServiceBehind)
        {
            await RefreshLeaderboard();
        }

        return await Due.Send(IsEnabled && IsRegistered);
    }

    /// <summary>The next look brings a new table.</summary>
    public void DirtyLeaderboard()
    {
        _changes++;
        if (IsEnabled && IsRegistered)
        {
            Service.LeagueLeaderboard?.MarkDirty();
        }
    }

    /// <summary>A running booster multiplies all points.</summary>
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
    /// What belongs to a season that has ended counts no more, and what belongs to the next one waits until the service begins it. A season that is
    /// still to come is one of a clock that was ahead: what was earned then counts now.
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
            // The season's end may come first, also for those that wait behind.
            await PlayerCommand.EnqueueTogether([.. late.Select(due => KeepLeaguePointsCommand.CreateDelayed(due, season + 1))]);
        }

        return reply;
    }
}
