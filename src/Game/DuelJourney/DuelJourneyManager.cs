namespace Studio.Game;

/// <summary>
/// A journey of duels: each week there is a new way up to a boss. Who loses a duel loses a life; who has none left buys new ones, or starts
/// at the bottom again. The boss pays a prize, and joins the player's collection.
/// </summary>
public sealed partial class DuelJourneyManager
{
    /// <summary>The id of the one duel that the player can have, and the mode that its rules go by.</summary>
    public const string MatchId = "duel_journey";

    /// <summary>Set when the player has beaten a new boss, until the collection is seen.</summary>
    public const string BossBadgeFlag = "duel_journey_boss_badge";

    private const string SeenEventFlag = "duel_journey_seen_event";

    /// <summary>The place in the content's list, from 1 on, of the boss whom the player has met in that event.</summary>
    private const string SeenBossFlag = "duel_journey_seen_boss";
    private const int PriceWhereNoneIsSaid = 10;

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureEvents) && Feature.IsUnlocked(KnownETs.FeatureDuelJourney);

    /// <summary>The journey that runs.</summary>
    public static EventInstance? Running => IsUnlocked ? Events?.GetActiveEvents().Find(IsJourney) : null;

    /// <summary>The one that comes after it.</summary>
    public static EventInstance? Next => IsUnlocked ? Events?.GetUpcomingEvents().Find(IsJourney) : null;

    /// <summary>
    /// The journey that the player is on: one that still owes its prize, else the one that runs, else the last one if the player was on it, or
    /// the one to come. Null while none is known.
    /// </summary>
    public EventInstance? Journey => (IsUnlocked && Begun is { } begun && (IsPrizeDue(begun) || (Running is null && begun.UniqueId == LastEnded?.UniqueId)) ? begun : Running) ?? Next;

    public DuelJourneyLocalState State => GetState(Journey?.UniqueId ?? 0, null);

    /// <summary>A duel of the player's journey has begun, and its end is not seen.</summary>
    public bool HasMatch => Journey is { } journey && GameState.Player.HasOpenMatch(MatchId, journey.UniqueId);

    /// <summary>How far the player is in the journey.</summary>
    public DuelJourneyPhase Phase => Journey is not { } journey ? DuelJourneyPhase.None
        : HasMatch ? DuelJourneyPhase.Running
        : IsPrizeDue(journey) ? DuelJourneyPhase.Won
        : State.RewardsClaimed ? DuelJourneyPhase.Claimed
        : !journey.HasStarted || journey.HasEnded || GetLevels(journey).Count == 0 ? DuelJourneyPhase.Over
        : State.LivesLeft < 1 ? DuelJourneyPhase.OutOfLives
        : DuelJourneyPhase.Ready;

    /// <summary>The player has something to do: a duel to play, or a prize to take.</summary>
    public bool IsOpen => Phase is DuelJourneyPhase.Ready or DuelJourneyPhase.Running or DuelJourneyPhase.OutOfLives or DuelJourneyPhase.Won;

    /// <summary>A duel can be played now against a boss who is still there.</summary>
    public bool IsBossWaiting => Phase is DuelJourneyPhase.Ready or DuelJourneyPhase.Running && Journey is { HasStarted: true, HasEnded: false };

    /// <summary>The player has never looked at this journey.</summary>
    public bool IsNew => Journey is { } journey && GameState.Player.GetFlag(SeenEventFlag, -1) != (int)journey.UniqueId;

    /// <summary>What new lives cost.</summary>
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

    /// <summary>The player's state in an event. While none is stored it is a new one, which is kept when a player is given.</summary>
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

    /// <summary>The boss is beaten, and its prize not yet paid.</summary>
    public bool IsPrizeDue(EventInstance journey) => GetState(journey.UniqueId, null) is { RewardsClaimed: false } state && IsComplete(journey, state);

    /// <summary>Opens the duel that the player has begun, or the next one.</summary>
    public Task<bool> Play() => ServiceLocator.Zomper.BeginPlayPreparedMatch(MatchId, Prepare, MatchId, "create_match_error_generic");

    /// <summary>Calls the player to the boss who waits. A new one introduces himself, and whoever takes the challenge duels at once.</summary>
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

    /// <summary>A new boss introduces himself. Whoever has met none before also reads how it works.</summary>
    /// <returns>True when the player takes the challenge.</returns>
    public async Task<bool> MeetBoss()
    {
        var boss = GetBoss(Journey!);
        bool isFirst = GameState.Player.DuelJourneyBossCounts.Count == 0;
        await SetSeen();
        return await DuelJourneyFtueDialog.Display(boss, isFirst);
    }

    /// <summary>The player has looked at the journey: its boss is known from now on.</summary>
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
