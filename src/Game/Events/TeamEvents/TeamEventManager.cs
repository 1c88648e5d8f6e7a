namespace Studio.Game;

/// <summary>Manages events that teams play together. Submits the player's points for the team, and claims the team's prizes.</summary>
public sealed class TeamEventManager : IUpdateable
{
    private static readonly Logger _log = Logger.For<TeamEventManager>();

    private static readonly (EventType Type, EventActionType Action)[] _kinds =
        [(EventType.TeamEventBest, EventActionType.TeamEventBest), (EventType.TeamEventTotal, EventActionType.TeamEventTotal)];

    private bool _checkedOldEvents;

    public TeamEventManager() => Prizes = new(FindEnded, ClaimTeamEvent);

    public float UpdateFrequencySeconds => 30;

    /// <summary>The prizes that teams have won for the player, including former teams.</summary>
    public EventPrizes Prizes { get; }

    /// <summary>The running team event.</summary>
    public static EventInstance? Running => Find(ServiceLocator.Events.GetActiveEvents());

    /// <summary>The next team event.</summary>
    public static EventInstance? Coming => Find(ServiceLocator.Events.GetUpcomingEvents());

    public void Init() => UpdateManager.Instance.Register(this);

    /// <summary>Removes the events that the services no longer know, once per session.</summary>
    public void Update()
    {
        if (_checkedOldEvents || !ServiceLocator.Time.IsSure || ServiceLocator.Events is not { Enabled: true } events || GameState.Player is not { } player)
        {
            return;
        }

        _checkedOldEvents = true;
        var gone = player.TeamEventStates.Keys.Where(events.IsForgotten).ToList();
        if (gone.Count > 0)
        {
            TeamEventCleanupCommand.Create(gone).Enqueue().WrapErrors();
        }
    }

    /// <summary>Submits the points of a finished match for the player's team.</summary>
    public async Task SubmitMatch(Match match, MatchEndSummary summary)
    {
        if (!match.IsClassicMatch || match.HasGivenUp || ServiceLocator.Teams.MyTeam is null)
        {
            return;
        }

        foreach (var (type, action) in _kinds)
        {
            await SubmitLeaderboardScore(type, action, summary.playerPerformance.TotalPointsWon);
        }
    }

    /// <summary>Submits points to the running event of a type, if there is one. If only the best result counts, lower scores are ignored.</summary>
    public async Task SubmitLeaderboardScore(EventType type, EventActionType action, int newScore)
    {
        if (ServiceLocator.Events.GetActiveEvents().Find(timed => IsOf(timed, type, action)) is not { } timed
            || (timed.Configuration.Scope.IsForBest && newScore <= GameEventManager.GetScore(timed)))
        {
            return;
        }

        if (!await ServiceLocator.Events.LogAction(action, newScore))
        {
            _log.Error($"failed to submit team event score type {type} action {action}");
        }

        await TeamEventBeginCommand.Create(timed.UniqueId).Enqueue();
    }

    /// <summary>Requests the results of team events that have ended, and hands out the prizes.</summary>
    /// <param name="isPlayerHere">Returns whether dialogs can be shown to the player.</param>
    public async Task ClaimAllTeamEvents(Func<bool> isPlayerHere)
    {
        await Prizes.Look();
        await Prizes.HandOut(isPlayerHere);
    }

    private static IEnumerable<EventInstance> FindEnded() => ServiceLocator.Events.CheckForClaimableEvents(checkTeamEvents: true);

    private static async Task<EventPrize?> ClaimTeamEvent(EventInstance timed)
    {
        if (await ServiceLocator.Events.Service.BeginClaimEvent(timed.UniqueId) is not { Successful: true } reply)
        {
            return null;
        }

        var tier = reply.RewardTier;
        return new()
        {
            Event = timed,
            Collect = () => Collect(timed, tier),
            Shown = tier is null ? null : new(WeekEventManager.Show(timed, tier, reply.Rank + 1)) { IsForTeam = true },
        };
    }

    private static async Task<IReadOnlyList<Grant>> Collect(EventInstance timed, EventRewardTier? tier)
    {
        var results = await PlayerCommand.EnqueueTogether(
            LogEventRewardClaimedCommand.Create(timed.UniqueId, tier?.Rewards), TeamEventCleanupCommand.Create(timed.UniqueId));
        GameEventManager.LogRewardClaimed(timed);
        return results[0].Given;
    }

    private static EventInstance? Find(List<EventInstance> events) =>
        _kinds.Select(kind => events.Find(timed => IsOf(timed, kind.Type, kind.Action))).FirstOrDefault(timed => timed is not null);

    private static bool IsOf(EventInstance timed, EventType type, EventActionType action) =>
        timed.Configuration.Scope.Type == type && timed.Configuration.Registration.Actions.Exists(known => known.ActionType == action);
}
