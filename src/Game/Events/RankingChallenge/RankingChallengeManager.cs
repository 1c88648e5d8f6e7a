namespace Studio.Game;

/// <summary>
/// A week of challenges: each day the player's best match of ten turns counts, and all seven days together. Beside the other players stand
/// bots that only this player sees.
/// </summary>
public sealed partial class RankingChallengeManager : IUpdateable
{
    /// <summary>The id of the one match that the player can have here.</summary>
    public const string MatchId = "ranking_challenge";

    private const int VariantOfTrials = 999;

    public RankingChallengeManager() => Results = new(FindEnded, Settle);

    public float UpdateFrequencySeconds => 30;

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureRankingChallenge);

    public static RankingChallengeComponent Tuning => ET.Get(KnownETs.FeatureRankingChallenge)!.Components.RankingChallenge;

    /// <summary>The week that runs, if the player may see it.</summary>
    public static EventInstance? Week => FindRunning(EventType.RankingChallengeWeekly);

    /// <summary>The day that runs.</summary>
    public static EventInstance? Today => FindRunning(EventType.RankingChallengeDaily);

    /// <summary>Each day of the challenge lasts an hour, so that a whole week can be tried in one go. The services need events to match.</summary>
    public static bool IsTrial => GameState.Player.GetExperimentVariant(ExperimentNames.FeatureRankingChallenge, 0) == VariantOfTrials;

    /// <summary>How long a day of the challenge lasts.</summary>
    public static TimeSpan DayLength => IsTrial ? TimeSpan.FromHours(1) : TimeSpan.FromDays(1);

    public static bool IsActive => Week is not null && Today is not null;

    /// <summary>A match is begun and not ended. It goes on, on whichever day.</summary>
    public static bool HasMatch => GameState.Player.HasOpenMatch(MatchId);

    public static int PlaysToday => Today is { } today ? RankingDay.Find(GameState.Player, today.UniqueId)?.Daily?.PlayCount ?? 0 : 0;

    /// <summary>What the next match costs where no video pays for it. The first one of a day is free.</summary>
    public static int Cost => PlaysToday > 0 && Tuning.PlayCosts is { Count: > 0 } costs ? costs[Math.Min(PlaysToday, costs.Count - 1)] : 0;

    /// <summary>What the next match takes.</summary>
    public static RankingEntry Entry =>
        HasMatch ? RankingEntry.Running
        : PlaysToday >= Tuning.MaxPlaysPerDay ? RankingEntry.Over
        : PlaysToday == 0 ? RankingEntry.Free
        : PlaysToday == 1 && SpawnRewardedVideo.CanWatchOrSkip ? RankingEntry.Video
        : RankingEntry.Gems;

    private static GameEventManager? Events => ServiceLocator.Events is { Enabled: true } events ? events : null;

    public void Init() => UpdateManager.Instance.Register(this);

    /// <summary>Forgets the days and weeks that the services don't know any more.</summary>
    public void Update()
    {
        if (Events is { } events && GameState.LoadComplete)
        {
            CleanUp(events);
        }
    }

    /// <summary>Which day of a week it is, counted from 0.</summary>
    public static int GetDayIndex(EventInstance week, EventInstance day) => Math.Clamp((int)((day.StartsOn - week.StartsOn) / DayLength), 0, 6);

    /// <summary>What a day is called that begins then.</summary>
    /// <param name="format">How days of the week are written there.</param>
    public static string NameDay(DateTime start, string format) => start.ToString(IsTrial ? "HH:mm" : format, LocaleUtils.Culture);

    /// <summary>
    /// Gets the player into the day and the week; false when the services can't be reached. Nothing has to be paid before that.
    /// </summary>
    public static async Task<bool> Join() => Events is { } events && Today is { } today && Week is { } week
        && (await Task.WhenAll(events.Join(today), week.IsRegistered ? Task.FromResult(true) : events.Join(week))).All(isIn => isIn)
        && !today.HasEnded;

    /// <summary>Opens the match that the player has begun, or a new one.</summary>
    /// <param name="video">A video, or what stands in for it, that pays for the match.</param>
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
    /// Counts a match that has ended, in the same moment as its rewards. It was one of the plays of the day on which it was begun; its points
    /// are for the day that runs now. They wait with the player until the service has counted them.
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

        // The day knows the best match, the week the sum of them. The service sums up for itself: this device may not know of a better match.
        player.EventPointsDue.Add(GameEventManager.MakePoints(day.EventId, points));
        player.EventPointsDue.Add(GameEventManager.MakePoints(day.WeeklyEventId, points - counting.BestScore));
        counting.BestScore = points;
    }

    /// <summary>The new match and its fee are one: nobody has paid without a match.</summary>
    private static async Task<bool> Prepare(VideoPayment? video)
    {
        if (HasMatch)
        {
            return true;
        }

        // Who has watched a video was let in before.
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

    /// <summary>A week that nobody knows stays as long as a day of it can have a prize.</summary>
    private static void CleanUp(GameEventManager events)
    {
        foreach (var gone in RankingDay.All(GameState.Player).Where(day => day.IsOpen && events.IsForgotten(day.EventId)).ToList())
        {
            Close(gone, [], rank: 0).WrapErrors();
        }
    }
}
