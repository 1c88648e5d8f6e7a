namespace Studio.Game;

/// <summary>
/// Events in which the player plays matches of their own, against others who do the same. One match is free, the next ones take a video or
/// tickets.
/// </summary>
public abstract partial class ScoreEventManager : IUpdateable
{
    /// <summary>The time that a match may take.</summary>
    private static readonly TimeSpan _matchLength = TimeSpan.FromMinutes(5);
    private static readonly TimeSpan _memory = TimeSpan.FromDays(7);

    protected ScoreEventManager(ScoreEventKind kind)
    {
        Kind = kind;
        Prizes = new(FindEnded, Settle);
    }

    public ScoreEventKind Kind { get; }

    public float UpdateFrequencySeconds => 30;

    public bool IsFeatureUnlocked => Feature.IsUnlocked(Kind.FeatureEtid);

    public IScoreEventTuning Tuning => Kind.GetTuning(GameState.Player);

    /// <summary>The event that runs now, if the player may see it.</summary>
    public EventInstance? Active => IsFeatureUnlocked ? Events?.GetActiveEvents().Find(IsMine) : null;

    /// <summary>The player has something to play for, or a prize to take.</summary>
    public bool IsOpen => Active is not null || Prizes.Count > 0;

    /// <summary>The last one that the player has entered and whose prize is not handed out.</summary>
    public EventInstance? Unsettled => Events is { } events ? EnteredEvents.Select(events.GetEvent).OfType<EventInstance>().MaxBy(timed => timed.EndsOn) : null;

    /// <summary>The last one that the player was in, while none runs: how it has ended can still be seen for a week.</summary>
    public EventInstance? Last => Active is null && IsFeatureUnlocked
        ? Events?.GetEndedEvents().Find(timed => IsMine(timed) && timed.IsRegistered && -timed.TimeRemainingToEnd < _memory)
        : null;

    /// <summary>The player has not used the free match of the event that runs.</summary>
    public bool HasFreePlay => Active is { } timed && !IsLate(timed.UniqueId) && Kind.IsFree(GameState.Player, GetState(timed.UniqueId));

    protected abstract EventActionType Action { get; }

    protected abstract StatsAction PlayCount { get; }

    /// <summary>The events that the player has entered and whose prize is not settled.</summary>
    protected abstract IEnumerable<long> EnteredEvents { get; }

    private static GameEventManager? Events => ServiceLocator.Events is { Enabled: true } events ? events : null;

    /// <summary>Both kinds, the best match first.</summary>
    public static IEnumerable<ScoreEventManager> All => [ServiceLocator.HighScoreEventManager, ServiceLocator.TotalScoreEventManager];

    public static ScoreEventManager Of(ScoreEventKind kind) =>
        kind == ScoreEventKind.HighScore ? ServiceLocator.HighScoreEventManager : ServiceLocator.TotalScoreEventManager;

    /// <summary>Null for an event that the player has not entered, or that is settled.</summary>
    public abstract IScoreEventState? GetState(long eventId);

    public abstract PlayerCommand CreateBegin(long eventId, bool isRv);

    protected abstract PlayerCommand CreateFinish(long eventId, int score);

    protected abstract PlayerCommand CreateCollect(long eventId, int rank);

    protected abstract PlayerCommand CreateCleanup(IEnumerable<long> eventIds);

    public void Init() => UpdateManager.Instance.Register(this);

    /// <summary>Forgets the events that the services don't know any more.</summary>
    public void Update()
    {
        if (Events is { } events && GameState.LoadComplete)
        {
            CleanUp(events);
        }
    }

    /// <summary>The player has begun a match for this event, and not ended it.</summary>
    public bool HasMatch(long eventId) => GameState.Player.HasOpenMatch(Kind.MatchId, eventId);

    /// <summary>What the next match of an event takes.</summary>
    public ScoreEventEntry GetEntry(long eventId)
    {
        var state = GetState(eventId);
        return HasMatch(eventId) ? ScoreEventEntry.Running
            : IsLate(eventId) ? ScoreEventEntry.Late
            : Kind.IsFree(GameState.Player, state) ? ScoreEventEntry.Free
            : (state?.NumRv ?? 0) == 0 && SpawnRewardedVideo.CanWatchOrSkip ? ScoreEventEntry.Video
            : ScoreEventEntry.Tickets;
    }

    /// <summary>Gets the player in; false when the services can't be reached, or the event is over. Nothing has to be paid before that.</summary>
    public static async Task<bool> Join(long eventId) =>
        Events is { } events && events.GetEvent(eventId) is { HasStarted: true, HasEnded: false } timed && await events.Join(timed) && !timed.HasEnded;

    /// <summary>Opens the match that the player has begun for an event, or enters a new one.</summary>
    /// <param name="source">Where the player has asked for it.</param>
    /// <param name="entry">What it takes.</param>
    /// <param name="video">A video, or what stands in for it, that pays for the match.</param>
    public async Task<bool> Play(string source, long eventId, ScoreEventEntry entry, VideoPayment? video = null)
    {
        bool isOpen = await ServiceLocator.Zomper.BeginPlayScoreEventMatch(this, source, eventId, video);
        if (isOpen)
        {
            string paid = entry switch { ScoreEventEntry.Video => "RV", ScoreEventEntry.Tickets => "ticket", _ => "free" };
            Stats.Count(PlayCount, (StatsProp.entry, paid));
        }

        return isOpen;
    }

    /// <summary>Counts a match for the event that it was entered for, whichever runs when it ends. It only enqueues commands.</summary>
    internal async Task CountMatch(long eventId, int points)
    {
        await GameEventManager.KeepPoints(eventId, points);
        await CreateFinish(eventId, points).Enqueue();
    }

    private void CleanUp(GameEventManager events)
    {
        if (EnteredEvents.Where(events.IsForgotten).ToList() is { Count: > 0 } gone)
        {
            CreateCleanup(gone).Enqueue().WrapErrors();
        }
    }

    /// <summary>Whether an event is so near to its end that a match wouldn't count any more.</summary>
    private static bool IsLate(long eventId) => Events?.GetEvent(eventId) is { } timed && timed.TimeRemainingToEnd < _matchLength;

    private bool IsMine(EventInstance timed) =>
        timed.Configuration.Scope.Type == Kind.Type && timed.Configuration.Registration.Actions.Exists(known => known.ActionType == Action);
}
