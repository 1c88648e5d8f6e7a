namespace Studio.Game;

/// <summary>
/// The duel journey. Each week, the player fights their way up to a new boss. A lost duel costs a life; without lives, the player must buy new ones
/// or start again from the bottom. Defeating the boss earns a prize, and adds the boss to the player's collection.
/// </summary>
public sealed partial class DuelJourneyManager
{
    /// <summary>The id of the player's only duel, and the mode that defines its rules.</summary>
    public const string MatchId = "duel_journey";

    /// <summary>Set when the player has defeated a new boss, and cleared when they open the collection.</summary>
    public const string BossBadgeFlag = "duel_journey_boss_badge";

    private const string SeenEventFlag = "duel_journey_seen_event";

    /// <summary>The boss whom the player has met in that event, as a 1-based index in the content's list.</summary>
    private const string SeenBossFlag = "duel_journey_seen_boss";
    private const int PriceWhereNoneIsSaid = 10;

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureEvents) && Feature.IsUnlocked(KnownETs.FeatureDuelJourney);

    /// <summary>The journey that is currently active.</summary>
    public static EventInstance? Running => IsUnlocked ? Events?.GetActiveEvents().Find(IsJourney) : null;

    /// <summary>The next upcoming journey.</summary>
    public static EventInstance? Next => IsUnlocked ? Events?.GetUpcomingEvents().Find(IsJourney) : null;

    /// <summary>
    /// The journey to show. In this order: one with an unclaimed prize, the active one, the last one if the player took part in it, or the next one.
    /// Null if there is none.
    /// </summary>
    public EventInstance? Journey => (IsUnlocked && Begun is { } begun && (IsPrizeDue(begun) || (Running is null && begun.UniqueId == LastEnded?.UniqueId)) ? begun : Running) ?? Next;

    public DuelJourneyLocalState State => GetState(Journey?.UniqueId ?? 0, null);

    /// <summary>True if a duel of the player's journey has been started, and the player hasn't seen its end.</summary>
    public bool HasMatch => Journey is { } journey && GameState.Player.HasOpenMatch(MatchId, journey.UniqueId);

    /// <summary>The player's current phase in the journey.</summary>
    public DuelJourneyPhase Phase => Journey is not { } journey ? DuelJourneyPhase.None
        : HasMatch ? DuelJourneyPhase.Running
        : IsPrizeDue(journey) ? DuelJourneyPhase.Won
        : State.RewardsClaimed ? DuelJourneyPhase.Claimed
        : !journey.HasStarted || journey.HasEnded || GetLevels(journey).Count == 0 ? DuelJourneyPhase.Over
        : State.LivesLeft < 1 ? DuelJourneyPhase.OutOfLives
        : DuelJourneyPhase.Ready;

    /// <summary>True if the player can do something: play a duel, get new lives or claim the prize.</summary>
    public bool IsOpen => Phase is DuelJourneyPhase.Ready or DuelJourneyPhase.Running or DuelJourneyPhase.OutOfLives or DuelJourneyPhase.Won;

    /// <summary>True if the player can play a duel now, and the boss hasn't left yet.</summary>
    public bool IsBossWaiting => Phase is DuelJourneyPhase.Ready or DuelJourneyPhase.Running && Journey is { HasStarted: true, HasEnded: false };

    /// <summary>True if the player has never opened this journey.</summary>
    public bool IsNew => Journey is { } journey && GameState.Player.GetFlag(SeenEventFlag, -1) != (int)journey.UniqueId;

    /// <summary>The price of new lives.</summary>
    public int ReviveCost
    {
        get
        {
            int left = Journey is { } journey ? GetLevels(journey).Count - State.Progress : 0;
            return Journey?.Configuration.Scope.Journey!.ReviveCosts
                .Find(cost => cost.MinLevelsLeft <= left && (cost.MaxLevelsLeft == 0 || left <= cost.MaxLevelsLeft))?.Coins ?? PriceWhereNoneIsSaid;
        }
    }

    private static GameEventManager? Events => ServiceLocator.Events is { Enabled: true } events ? events : null;

    private static EventInstance? LastEnded => Events?.GetEndedEvents().Find(IsJourney);

    private static EventInstance? Begun => GameState.Player.DuelJourneyLocalState is { } state && Events?.GetEvent(state.EventId) is { } timed && IsJourney(timed) ? timed : null;

    /// <summary>Returns the player's state in an event. If there is none, returns a new one, which is only stored if a player is passed.</summary>
    public static DuelJourneyLocalState GetState(long eventId, Player? player)
    {
        if (GameState.Player.DuelJourneyLocalState is { } saved && saved.EventId == eventId)
        {
            return saved;
        }

        var state = new DuelJourneyLocalState { EventId = eventId, LivesLeft = Tuning.Lives, LivesTotal = Tuning.Lives, ConfigIndex = -1 };
        if (eventId != 0 && player is not null)
        {
            player.DuelJourneyLocalState = state;
        }

        return state;
    }

    /// <summary>Returns true if the boss has been defeated, but the prize hasn't been granted yet.</summary>
    public bool IsPrizeDue(EventInstance journey) => GetState(journey.UniqueId, null) is { RewardsClaimed: false } state && IsComplete(journey, state);

    /// <summary>Opens the duel in progress, or the next one.</summary>
    public Task<bool> Play() => ServiceLocator.Zomper.BeginPlayPreparedMatch(MatchId, Prepare, MatchId, "create_match_error_generic");

    /// <summary>
    /// Invites the player to the current journey. A new boss is introduced first; if the player accepts the challenge, the duel starts immediately.
    /// </summary>
    public async Task Call()
    {
        if (!IsNew || Phase != DuelJourneyPhase.Ready)
        {
            await DuelJourneyReminderDialog.Display(Journey!);
        }
        else if (await MeetBoss())
        {
            await Play();
        }
    }

    /// <summary>Introduces a new boss. Players who meet their first boss are also told how the journey works.</summary>
    /// <returns>True if the player accepts the challenge.</returns>
    public async Task<bool> MeetBoss()
    {
        var boss = GetBoss(Journey!);
        bool isFirst = GameState.Player.DuelJourneyBossCounts.Count == 0;
        await SetSeen();
        return await DuelJourneyFtueDialog.Display(boss, isFirst);
    }

    /// <summary>Records that the player has opened the journey and met its boss.</summary>
    public async Task SetSeen()
    {
        if (Journey is not { } journey)
        {
            return;
        }

        var boss = GetBoss(journey);
        await PlayerCommand.EnqueueTogether(
            SetFlagCommand.Create(SeenBossFlag, Tuning.BossCharacters.IndexOf(boss) + 1), SetFlagCommand.Create(SeenEventFlag, (int)journey.UniqueId));
        if (!GameState.Player.DuelJourneyBossCounts.ContainsKey(boss.Id))
        {
            await DiscoveredDuelJourneyBossCommand.Create(boss.Id).Enqueue();
        }
    }

    private static bool IsJourney(EventInstance timed) => timed.Configuration.Scope.Journey is not null;

    private bool IsComplete(EventInstance journey, DuelJourneyLocalState state) => state.Progress > 0 && state.Progress >= GetLevels(journey).Count;

    private async Task<bool> Prepare()
    {
        if (HasMatch)
        {
            return true;
        }

        if (Phase != DuelJourneyPhase.Ready || Journey is not { } journey)
        {
            return false;
        }

        int number = State.Progress;
        var level = GetLevels(journey)[number];
        var match = await ServiceLocator.Zomper.CreateMatchGameState(MatchId, "", MatchId, level.DifficultyEtid);
        var results = await PlayerCommand.EnqueueTogether(
            CreateLocalMatchCommand.Create(MatchId, LocalMatchType.DuelJourney, match, level.Icon, level.Name, journey.UniqueId, -1),
            BeginDuelJourneyMatchCommand.Create());
        LogPlay(number + 1);
        return Array.TrueForAll(results, result => result.Successful);
    }
}
