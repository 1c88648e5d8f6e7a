namespace Studio.Game;

/// <summary>Events that a team plays together: hands in what the player does for the team, and claims what the team has won.</summary>
public sealed class TeamEventManager : IUpdateable
{
    private static readonly Logger _log = Logger.For<TeamEventManager>();

    private static readonly (EventType Type, EventActionType Action)[] _kinds =
        [(EventType.TeamEventBest, EventActionType.TeamEventBest), (EventType.TeamEventTotal, EventActionType.TeamEventTotal)];

    private bool _checkedOldEvents;

    public float UpdateFrequencySeconds => 30;

    /// <summary>The team event that runs now.</summary>
    public static EventInstance? Running => Find(ServiceLocator.Events.GetActiveEvents());

    /// <summary>The one that comes next.</summary>
    public static EventInstance? Coming => Find(ServiceLocator.Events.GetUpcomingEvents());

    public void Init() => UpdateManager.Instance.Register(this);

    /// <summary>Forgets, once after each start, the events that the service doesn't know any more.</summary>
    public void Update()
    {
        if (_checkedOldEvents || ServiceLocator.Events is not { Enabled: true } events || GameState.Player is not { } player)
        {
            return;
        }

        _checkedOldEvents = true;
        var gone = player.TeamEventStates.Keys.Where(id => events.GetEvent(id) is null).ToList();
        if (gone.Count > 0)
        {
            TeamEventCleanupCommand.Create(gone).Enqueue().WrapErrors();
        }
    }

    /// <summary>A member of a team has finished a match: its points count for the team.</summary>
    public async Task SubmitMatch(Match match, MatchEndSummary summary)
    {
        if (!match.IsClassicMatch || match.ConcededBy == GameState.Player.Id || ServiceLocator.Teams.MyTeam is null)
        {
            return;
        }

        foreach (var (type, action) in _kinds)
        {
            await SubmitLeaderboardScore(type, action, summary.playerPerformance.TotalPointsWon);
        }
    }

    /// <summary>Hands points in to the event of a kind that runs, if there is one. Where the best counts, less than that changes nothing.</summary>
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

    /// <summary>Gives the player what team events have won that have ended. What the service doesn't answer for stays open.</summary>
    public async Task<List<TeamEventPrize>> ClaimAllTeamEvents()
    {
        var prizes = new List<TeamEventPrize>();
        if (ServiceLocator.Events.CheckForClaimableEvents(checkTeamEvents: true) is { Count: > 0 } ended)
        {
            await ServiceLocator.Events.SendPoints();
            foreach (var timed in ended)
            {
                if (await ClaimTeamEvent(timed) is { } prize)
                {
                    prizes.Add(prize);
                }
            }
        }

        return prizes;
    }

    private static async Task<TeamEventPrize?> ClaimTeamEvent(EventInstance timed)
    {
        long id = timed.UniqueId;
        if (await ServiceLocator.Events.Service.BeginClaimEvent(id) is not { Successful: true } reply
            || GameState.Player.ClaimedEventRewards.Contains(id))
        {
            return null;
        }

        var results = await PlayerCommand.EnqueueTogether(LogEventRewardClaimedCommand.Create(id, reply.RewardTier?.Rewards), TeamEventCleanupCommand.Create(id));
        Stats.Count(StatsAction.event_reward_claimed, (StatsProp.name, timed.TemplateName), (StatsProp.position, reply.Rank));
        return new(timed, reply.Rank, results[0].Given);
    }

    private static EventInstance? Find(List<EventInstance>? events) =>
        _kinds.Select(kind => events?.Find(timed => IsOf(timed, kind.Type, kind.Action))).FirstOrDefault(timed => timed is not null);

    private static bool IsOf(EventInstance timed, EventType type, EventActionType action) =>
        timed.Configuration.Scope.Type == type && timed.Configuration.Registration.Actions.Exists(known => known.ActionType == action);
}
