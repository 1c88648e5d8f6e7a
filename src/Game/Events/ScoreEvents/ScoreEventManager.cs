namespace Studio.Game;

/// <summary>
/// Manages events with matches of their own, in which players compete for the highest score. One match is free; further ones cost a video or tickets.
/// </summary>
public abstract partial class ScoreEventManager : IUpdateable
{
    /// <summary>The time needed for a match.</summary>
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

    /// <summary>The running event, if the feature is unlocked.</summary>
    public EventInstance? Active => IsFeatureUnlocked ? Events?.GetActiveEvents().Find(IsMine) : null;

    /// <summary>True if there is a running event or a pending prize.</summary>
    public bool IsOpen => Active is not null || Prizes.Count > 0;

    /// <summary>The latest event that the player has entered and that isn't settled.</summary>
    public EventInstance? Unsettled => Events is { } events ? EnteredEvents.Select(events.GetEvent).OfType<EventInstance>().MaxBy(timed => timed.EndsOn) : null;

    /// <summary>The player's last event, if none is running. Its result stays visible for a week.</summary>
    public EventInstance? Last => Active is null && IsFeatureUnlocked
        ? Events?.GetEndedEvents().Find(timed => IsMine(timed) && timed.IsRegistered && -timed.TimeRemainingToEnd < _memory)
        : null;

    /// <summary>True if the player hasn't used the free match of the running event.</summary>
    public bool HasFreePlay => Active is { } timed && !IsLate(timed.UniqueId) && Kind.IsFree(GameState.Player, GetState(timed.UniqueId));

    protected abstract EventActionType Action { get; }

    protected abstract StatsAction PlayCount { get; }

    /// <summary>The events that the player has entered and that aren't settled.</summary>
    protected abstract IEnumerable<long> EnteredEvents { get; }

    private static GameEventManager? Events => ServiceLocator.Events is { Enabled: true } events ? events : null;

    /// <summary>The managers of both kinds, high score first.</summary>
    public static IEnumerable<ScoreEventManager> All => [ServiceLocator.HighScoreEventManager, ServiceLocator.TotalScoreEventManager];

    public static ScoreEventManager Of(ScoreEventKind kind) =>
        kind == ScoreEventKind.HighScore ? ServiceLocator.HighScoreEventManager : ServiceLocator.TotalScoreEventManager;

    /// <summary>Returns null if the player hasn't entered the event, or it is settled.</summary>
    public abstract IScoreEventState? GetState(long eventId);

    public abstract PlayerCommand CreateBegin(long eventId, bool isRv);

    protected abstract PlayerCommand CreateFinish(long eventId, int score);

    protected abstract PlayerCommand CreateCollect(long eventId, int rank);

    protected abstract PlayerCommand CreateCleanup(IEnumerable<long> eventIds);

    public void Init() => UpdateManager.Instance.Register(this);

    /// <summary>Removes the events that the services no longer know.</summary>
    public void Update()
    {
        if (Events is { } events && GameState.LoadComplete)
        {
            CleanUp(events);
        }
    }

    /// <summary>Returns whether the player has an unfinished match for the event.</summary>
    public bool HasMatch(long eventId) => GameState.Player.HasOpenMatch(Kind.MatchId, eventId);

    /// <summary>Returns how the player can start the next match of an event.</summary>
    public ScoreEventEntry GetEntry(long eventId)
    {
        var state = GetState(eventId);
        return HasMatch(eventId) ? ScoreEventEntry.Running
            : IsLate(eventId) ? ScoreEventEntry.Late
            : Kind.IsFree(GameState.Player, state) ? ScoreEventEntry.Free
            : (state?.NumRv ?? 0) == 0 && SpawnRewardedVideo.CanWatchOrSkip ? ScoreEventEntry.Video
            : ScoreEventEntry.Tickets;
    }

    /// <summary>
    /// Enters the event. Returns false if the services can't be reached or the event is over. The player only pays after this has succeeded.
    /// </summary>
    public static async Task<bool> Join(long eventId) =>
        Events is { } events && events.GetEvent(eventId) is { HasStarted: true, HasEnded: false } timed && await events.Join(timed) && !timed.HasEnded;

    /// <summary>Opens the player's unfinished match for an event, or a new one.</summary>
    /// <param name="source">Where the player has started the match, for the statistics.</param>
    /// <param name="entry">How the match is paid, for the statistics.</param>
    /// <param name="video">The video, or its substitute, with which the player has paid for the match.</param>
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

    /// <summary>Counts a match for the event for which it was started, even if another one is running by now. Only enqueues commands.</summary>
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

    /// <summary>Returns whether a new match would end too late to count for the event.</summary>
    private static bool IsLate(long eventId) => Events?.GetEvent(eventId) is { } timed && timed.TimeRemainingToEnd < _matchLength;

    private bool IsMine(EventInstance timed) =>
        timed.Configuration.Scope.Type == Kind.Type && timed.Configuration.Registration.Actions.Exists(known => known.ActionType == Action);
}
