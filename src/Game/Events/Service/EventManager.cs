/*
 * Talks to the event service and holds what it last reported. Init fills the events, the player's
 * state and both sets of leaderboards from the login answer. After that, requests go through Post,
 * whose answers pass through Read before the caller gets them, so leaderboards and Me are already
 * updated when an awaited call returns. EventInstance delegates its state, leaderboards,
 * registration and scoring to this class. The leaderboards belong to one team membership:
 * _teamOfTables records which one, the getters hide them as soon as it differs, and Read clears
 * them with the next answer.
 */
namespace Studio.Game;

/// <summary>The client of the event service, with all events, the player's state in them, and their leaderboards.</summary>
public sealed class EventManager(SocialManager social) : ILeaderboardContainer
{
    private static readonly Logger _log = Logger.For<EventManager>();

    private readonly Dictionary<long, EventInstance> _events = [];
    private readonly Dictionary<long, EventLeaderboard> _leaderboards = [];
    private readonly Dictionary<long, EventLeaderboard> _teamLeaderboards = [];

    /// <summary>The player's team when the leaderboards were loaded. They are invalid after a change of team.</summary>
    private long _teamOfTables = -1;

    private ITimeProvider _time = null!;

    /// <summary>Whether the service supports events and knows the player.</summary>
    public bool Enabled { get; private set; }

    public EventParticipant? Me { get; private set; }

    /// <summary>
    /// Without a player this is -1, which matches no leaderboard entry, because
    /// EventLeaderboardMember.Parse accepts only ids from 0.
    /// </summary>
    public long PlayerId => Me?.PlayerId ?? -1;

    public IEnumerable<EventInstance> CurrentActiveEvents => AllEvents.Where(instance => instance is { HasStarted: true, HasEnded: false });

    public IEnumerable<EventInstance> EndedEvents => AllEvents.Where(instance => instance.HasEnded);

    public IEnumerable<EventInstance> UpcomingEvents => AllEvents.Where(instance => !instance.HasStarted);

    /// <summary>
    /// 0 stands for a player without a team, so joining or leaving a team also counts as a change.
    /// </summary>
    private long MyTeamId => social.Teams.MyTeam?.TeamId ?? 0;

    /// <summary>
    /// Empty unless Enabled, and with it the three public lists. GetEventInstanceById reads _events
    /// directly and doesn't depend on it.
    /// </summary>
    private IEnumerable<EventInstance> AllEvents => Enabled ? _events.Values : [];

    public void Init(InitSocialResult result, ITimeProvider time)
    {
        _time = time;
        var raw = result.RawResponse.SafeGetDict("EventInit");
        // Me must be set before the leaderboards are read below, because this object is passed to
        // them as the container whose PlayerId marks the player's own entry.
        Me = raw?.SafeGetDict("MyEventState") is { } me ? EventParticipant.Parse(me) : null;
        var catalog = raw?.SafeGetDict("Catalog");
        foreach (var rawEvent in (catalog?.SafeGetList("ActiveEvents") ?? []).OfType<Dictionary<string, object?>>())
        {
            if (EventInstance.Parse(rawEvent, this, time) is { } instance)
            {
                // Events that Parse rejects are left out, and a later event with the same id
                // replaces the earlier one.
                _events[instance.UniqueId] = instance;
            }
        }

        // Without this, the getters would compare against the initial -1 and hide the leaderboards
        // that are stored next.
        _teamOfTables = MyTeamId;
        foreach (var table in (raw?.SafeGetList("Leaderboards") ?? []).OfType<Dictionary<string, object?>>())
        {
            Keep(_leaderboards, table, this);
        }

        foreach (var table in (raw?.SafeGetList("TeamLeaderboards") ?? []).OfType<Dictionary<string, object?>>())
        {
            Keep(_teamLeaderboards, table, new MyTeam(MyTeamId));
        }

        Enabled = Me is not null && catalog is not null;
    }

    /// <summary>Returns null if the service no longer knows the event.</summary>
    public EventInstance? GetEventInstanceById(long id) => _events.GetValueOrDefault(id);

    /// <summary>
    /// The comparison takes effect right after a change of team, before any new answer has cleared
    /// the old tables.
    /// </summary>
    public EventLeaderboard? GetLeaderboard(long eventId) => _teamOfTables == MyTeamId ? _leaderboards.GetValueOrDefault(eventId) : null;

    public EventLeaderboard? GetTeamLeaderboard(long eventId) => _teamOfTables == MyTeamId ? _teamLeaderboards.GetValueOrDefault(eventId) : null;

    /// <summary>Registers the player for events in general.</summary>
    public async Task<bool> DoGlobalRegistration()
    {
        _log.Info("Beginning global registration");
        bool isDone = (await Post("GlobalRegister", [])).Successful;
        if (isDone)
        {
            // Set here because Read replaces Me only after EventRegister, not after this action.
            Me!.HasRegistered = true;
        }

        return isDone;
    }

    /// <summary>Reloads the leaderboards of an event. Returns false if that fails.</summary>
    public async Task<bool> RefreshLeaderboards(long eventId) => (await Post("RefreshEventLeaderboard", new() { ["EventId"] = eventId })).Successful;

    /// <summary>Requests the player's prize in an event that has ended. Repeated calls return the same prize.</summary>
    public Task<EventReply> BeginClaimEvent(long eventId) => Post("ClaimRewards", new() { ["EventId"] = eventId });

    /// <summary>
    /// Claims a prize in a running event, by its number from 1. Returns false if it hasn't been reached or the service doesn't answer.
    /// </summary>
    public async Task<bool> BeginClaimRewardTier(long eventId, int threshold)
    {
        var reply = await Post("ClaimThresholdRewards", new() { ["EventId"] = eventId, ["ThresholdClaimed"] = threshold });
        if (!reply.Successful)
        {
            _log.Error($"Failed to claim reward threshold for event id {eventId} threshold {threshold} error code {reply.ErrorCode}");
        }

        return reply.Successful;
    }

    /// <summary>
    /// Called through EventInstance.BeginRegister, which shares a request that is still running. On
    /// success, Read has replaced Me before the task completes, so the event's State is then
    /// available.
    /// </summary>
    internal Task<EventReply> Register(long eventId)
    {
        _log.Info($"Starting registration for event {eventId}");
        return Post("EventRegister", new() { ["EventId"] = eventId });
    }

    internal async Task<EventReply> UpdateScore(EventInstance instance, int amount, string receipt)
    {
        string name = instance.Configuration.PrimaryScoreName;
        _log.Info($"Updating score {name} for event {instance.UniqueId} by amount {amount}");
        var reply = await Post(
            "IncrementScore",
            new() { ["EventId"] = instance.UniqueId, ["AdToken"] = receipt, ["Amount"] = amount, ["ScoreName"] = name, ["IsTeamScoreLimitLeaderboard"] = false });
        // A score of -1 means that the answer had none. The state is looked up after the await, so
        // it comes from the current Me even if a registration replaced it meanwhile. With a known
        // score of 120, answers of 150 and then 130 leave 150.
        if (reply is { Successful: true, Score: >= 0 } && instance.State is { } state)
        {
            // Two answers can arrive in the wrong order.
            state.Scores[name] = Math.Max(state.Scores.GetValueOrDefault(name), reply.Score);
        }

        return reply;
    }

    /// <summary>
    /// Offline, the task is already completed with a timeout code and Read doesn't run, so the
    /// stored data stays as it was.
    /// </summary>
    private Task<EventReply> Post(string action, Dictionary<string, object?> arguments) => social.IsOffline
        ? Task.FromResult(new EventReply { ErrorCode = ServiceErrorCodes.RequestTimedOutErrorCode })
        : social.PostCommand(new ServiceCommand<EventReply>("Event") { Query = new() { ["EventAction"] = action }, Arguments = arguments, Read = (reply, json) => Read(action, reply, json) });

    /// <summary>
    /// Applies an answer to the stored data and fills the reply. Leaderboards are taken over even
    /// from an unsuccessful answer; the rest needs success. Parts that an action can't do without
    /// raise a FormatException when they are missing or invalid.
    /// </summary>
    private void Read(string action, EventReply reply, Dictionary<string, object?> json)
    {
        // Clearing must come before the new tables are stored, or they would be lost with those of
        // the former team.
        if (_teamOfTables != MyTeamId)
        {
            _teamOfTables = MyTeamId;
            _leaderboards.Clear();
            _teamLeaderboards.Clear();
        }

        Keep(_leaderboards, json.SafeGetDict("UpdatedLeaderboard"), this);
        Keep(_teamLeaderboards, json.SafeGetDict("UpdatedTeamLeaderboard"), new MyTeam(MyTeamId));
        if (!reply.Successful)
        {
            return;
        }

        reply.Score = json.SafeGetInt("Score", -1);
        reply.Rank = json.SafeGetInt("Rank", -1);
        if (json.SafeGetDict("PrizeTier") is { } prize)
        {
            // A missing prize is valid and leaves RewardTier null, while one that is present but
            // unreadable is an error. The index is -1 because it comes from no list.
            reply.RewardTier = EventRewardTier.Parse(-1, prize) ?? throw new FormatException("PrizeTier");
        }

        if (action == "ClaimRewards")
        {
            // The event is parsed anew from the answer and given only to the caller; the entry in
            // _events isn't replaced.
            reply.EventInfo = json.SafeGetDict("FullConfiguration") is { } told && EventInstance.Parse(told, this, _time) is { } timed
                ? timed
                : throw new FormatException("FullConfiguration");
        }

        if (action == "EventRegister")
        {
            var me = json.SafeGetDict("UpdatedState") is { } state ? EventParticipant.Parse(state) : null;
            // This has to run before Me is assigned, since each event's State is read through the
            // old Me. Only states of events in AllEvents are carried over.
            me?.KeepNewer(AllEvents.Select(timed => timed.State).OfType<EventState>());
            Me = me ?? throw new FormatException("UpdatedState");
        }
    }

    /// <summary>
    /// Stores a table under its event id in place of the previous one. If the answer has no table
    /// or it can't be read, the previous one stays.
    /// </summary>
    private static void Keep(Dictionary<long, EventLeaderboard> tables, Dictionary<string, object?>? raw, ILeaderboardContainer container)
    {
        if (raw is not null && LeagueManager.ReadLeaderboard(raw, container) is { } table)
        {
            // A missing position becomes -1, which ParseMyPosition ignores.
            table.ParseMyPosition(raw.SafeGetLong("MyPosition", -1));
            table.LeastPoints = Math.Max(0, raw.SafeGetLong("LeastPoints"));
            tables[table.EventId] = table;
        }
    }

    /// <summary>On a leaderboard of teams, the player's own entry is that of their team.</summary>
    private sealed record MyTeam(long PlayerId) : ILeaderboardContainer;
}
