namespace Studio.Game;

/// <summary>
/// A challenge that lasts a week. Each day the player's best match of ten turns counts, and the seven days are added up for the week. Besides other
/// players, the leaderboards contain bots that only this player sees.
/// </summary>
public sealed partial class RankingChallengeManager : IUpdateable
{
    /// <summary>The id of the player's ranking challenge match. There is only one at a time.</summary>
    public const string MatchId = "ranking_challenge";

    private const int VariantOfTrials = 999;

    public RankingChallengeManager() => Results = new(FindEnded, Settle);

    public float UpdateFrequencySeconds => 30;

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureRankingChallenge);

    public static RankingChallengeComponent Tuning => ET.Get(KnownETs.FeatureRankingChallenge)!.Components.RankingChallenge;

    /// <summary>The event for the current week, if the challenge is unlocked.</summary>
    public static EventInstance? Week => FindRunning(EventType.RankingChallengeWeekly);

    /// <summary>The event for the current day.</summary>
    public static EventInstance? Today => FindRunning(EventType.RankingChallengeDaily);

    /// <summary>
    /// True in a test mode in which each day lasts an hour, so that a whole week can be tested quickly. The services need events of the same length.
    /// </summary>
    public static bool IsTrial => GameState.Player.GetExperimentVariant(ExperimentNames.FeatureRankingChallenge, 0) == VariantOfTrials;

    /// <summary>The length of a day in the challenge.</summary>
    public static TimeSpan DayLength => IsTrial ? TimeSpan.FromHours(1) : TimeSpan.FromDays(1);

    public static bool IsActive => Week is not null && Today is not null;

    /// <summary>True if the player has started a match and not finished it. It can also be continued on a later day.</summary>
    public static bool HasMatch => GameState.Player.HasOpenMatch(MatchId);

    public static int PlaysToday => Today is { } today ? RankingDay.Find(GameState.Player, today.UniqueId)?.Daily?.PlayCount ?? 0 : 0;

    /// <summary>The price of the next match in gems, if it isn't paid with a video. The first match of a day is free.</summary>
    public static int Cost => PlaysToday > 0 && Tuning.PlayCosts is { Count: > 0 } costs ? costs[Math.Min(PlaysToday, costs.Count - 1)] : 0;

    /// <summary>How the player can start the next match.</summary>
    public static RankingEntry Entry =>
        HasMatch ? RankingEntry.Running
        : PlaysToday >= Tuning.MaxPlaysPerDay ? RankingEntry.Over
        : PlaysToday == 0 ? RankingEntry.Free
        : PlaysToday == 1 && SpawnRewardedVideo.CanWatchOrSkip ? RankingEntry.Video
        : RankingEntry.Gems;

    private static GameEventManager? Events => ServiceLocator.Events is { Enabled: true } events ? events : null;

    public void Init() => UpdateManager.Instance.Register(this);

    /// <summary>Settles the days and weeks that the services no longer know.</summary>
    public void Update()
    {
        if (Events is { } events && GameState.LoadComplete)
        {
            CleanUp(events);
        }
    }

    /// <summary>Returns the day's index in the week, from 0.</summary>
    public static int GetDayIndex(EventInstance week, EventInstance day) => Math.Clamp((int)((day.StartsOn - week.StartsOn) / DayLength), 0, 6);

    /// <summary>Returns the name of the day that begins at the given time.</summary>
    /// <param name="format">The date format for the day of the week.</param>
    public static string NameDay(DateTime start, string format) => start.ToString(IsTrial ? "HH:mm" : format, LocaleUtils.Culture);

    /// <summary>
    /// Enters the current day and week. Returns false if the services can't be reached. The player only pays after this has succeeded.
    /// </summary>
    public static async Task<bool> Join() => Events is { } events && Today is { } today && Week is { } week
        && (await Task.WhenAll(events.Join(today), week.IsRegistered ? Task.FromResult(true) : events.Join(week))).All(isIn => isIn)
        && !today.HasEnded;

    /// <summary>Opens the player's unfinished match, or a new one.</summary>
    /// <param name="video">The video, or its substitute, with which the player has paid for the match.</param>
    public static async Task<bool> Play(VideoPayment? video = null)
    {
        var (entry, count) = (Entry, PlaysToday);
        bool isOpen = await ServiceLocator.Zomper.BeginPlayPreparedMatch(MatchId, () => Prepare(video), MatchId, "ranking_challenge_error");
        if (isOpen)
        {
            Stats.Count(StatsAction.ranking_challenge_play, (StatsProp.type, video is not null ? "rv" : entry is RankingEntry.Video or RankingEntry.Gems ? "gems" : "free"), (StatsProp.play_count, entry is RankingEntry.Running ? 0 : count));
        }

        return isOpen;
    }

    /// <summary>
    /// Counts a finished match, together with its rewards. It uses up a match of the day on which it was started, but its points count for the
    /// current day. They are stored in the player record until the service has counted them.
    /// </summary>
    internal static void Count(Player player, long eventId, int points)
    {
        if (RankingDay.Find(player, eventId) is { Daily: { } begun } day)
        {
            begun.PlayCount++;
        }
        else
        {
            day = null;
        }

        if (Week is { } week && Today is { } today)
        {
            day = RankingDay.Open(player, week.UniqueId, GetDayIndex(week, today), today.UniqueId);
        }

        if (day?.Daily is not { } counting || points <= counting.BestScore)
        {
            return;
        }

        // The event for the day gets the best score, and the event for the week the difference to the previous best. The service calculates its own
        // sum, since another device may have reached a better score.
        player.EventPointsDue.Add(GameEventManager.MakePoints(day.EventId, points));
        player.EventPointsDue.Add(GameEventManager.MakePoints(day.WeeklyEventId, points - counting.BestScore));
        counting.BestScore = points;
    }

    /// <summary>Creates a new match and takes the fee in one batch, so that nobody pays without getting a match.</summary>
    private static async Task<bool> Prepare(VideoPayment? video)
    {
        if (HasMatch)
        {
            return true;
        }

        // Players who have watched a video have already joined.
        if (video is null && !await Join())
        {
            return false;
        }

        var state = await ServiceLocator.Zomper.CreateMatchGameState(MatchId, "", MatchId, 0);
        int cost = video is null ? Cost : 0;
        if (Week is not { } week || Today is not { } today || GameState.Player.GetGems(GameTime.Now) < cost)
        {
            return false;
        }

        List<PlayerCommand> commands =
        [
            RankingChallengeBeginCommand.Create(week.UniqueId, GetDayIndex(week, today), today.UniqueId),
            CreateLocalMatchCommand.Create(MatchId, LocalMatchType.RankingChallenge, state, "", "", today.UniqueId, -1),
            .. video?.Commands ?? [],
        ];
        if (cost > 0)
        {
            commands.Add(GrantResourceCommand.Create(KnownETs.Gems, -cost, "ranking_challenge_play_again", null));
        }

        return Array.TrueForAll(await PlayerCommand.EnqueueTogether([.. commands]), result => result.Successful);
    }

    private static EventInstance? FindRunning(EventType type) => IsUnlocked ? Events?.GetActiveEvents().Find(timed => timed.Configuration.Scope.Type == type) : null;

    /// <summary>
    /// Settles the days and weeks that the services no longer know. A week's state is kept while one of its days can still have a prize.
    /// </summary>
    private static void CleanUp(GameEventManager events)
    {
        foreach (var gone in RankingDay.All(GameState.Player).Where(day => day.IsOpen && events.IsForgotten(day.EventId)).ToList())
        {
            Close(gone, [], rank: 0).WrapErrors();
        }
    }
}
