namespace Studio.Game;

/// <summary>
/// Manages the daily and weekly leaderboards. What they count changes from one to the next. Players take part automatically: each match counts, and
/// the services choose the opponents.
/// </summary>
public sealed partial class DailyLeaderboardManager : IUpdateable
{
    /// <summary>For how many days reminders of new leaderboards are scheduled.</summary>
    private const int DaysToRemind = 5;

    private const int HourToRemind = 11;

    public DailyLeaderboardManager() => Prizes = new(FindEnded, Settle);

    public float UpdateFrequencySeconds => 30;

    public static bool IsFeatureUnlocked => Feature.IsUnlocked(KnownETs.FeatureDailyLeaderboards);

    public static DailyLeaderboardComponent Tuning => ET.Get(KnownETs.FeatureDailyLeaderboards)!.Components.DailyLeaderboard;

    private static DailyLeaderboardState State => GameState.Player.DailyLeaderboardState ?? new();

    private static GameEventManager? Events => ServiceLocator.Events is { Enabled: true } events ? events : null;

    public void Init() => UpdateManager.Instance.Register(this);

    /// <summary>Adds the player to the current leaderboards, and removes those that the services no longer know.</summary>
    public void Update()
    {
        if (Events is not null && GameState.Player is not null && IsFeatureUnlocked)
        {
            TakeSeats().WrapErrors();
            CleanUp();
        }
    }

    /// <summary>Returns the current leaderboard, or null if the services have none.</summary>
    public static DailyBoard? GetActive(bool isWeekly)
    {
        if (!IsFeatureUnlocked || Events is not { } events)
        {
            return null;
        }

        var type = GetType(isWeekly);
        return events.GetActiveEvents().Find(timed => timed.Configuration.Scope.Type == GetEventType(type)) is { } timed ? new(timed, type, isWeekly) : null;
    }

    /// <summary>Returns what the current leaderboard counts, or the next one if none is running.</summary>
    public static DailyLeaderboardType GetType(bool isWeekly) => Tuning.GetType(isWeekly, State.GetCycleIndex(isWeekly, GameTime.Now));

    /// <summary>
    /// Adds the player to new leaderboards, and records the score and place before the match. The match's points are added by
    /// <see cref="GameEventManager.CountMatch"/>.
    /// </summary>
    public async Task CountMatch(Match match, MatchEndSummary summary)
    {
        if (!IsFeatureUnlocked || MatchKind.Of(match) is not CountedMatch)
        {
            return;
        }

        await TakeSeats();
        if (GetActive(isWeekly: false) is { } board)
        {
            summary.Brought.EventStands.Add(new EventStand { EventId = board.Event.UniqueId, Icon = board.Icon, Score = FindMe(board)?.Score ?? 0, Rank = FindRank(board) });
        }

        if (CountedMatch.HasBeaten(match, summary))
        {
            await IncrementWeeklyWinsCommand.Create().Enqueue();
        }
    }

    /// <summary>Records the score and place after the match, once its points are counted.</summary>
    public void NoteGain(MatchEndSummary summary)
    {
        if (GetActive(isWeekly: false) is { } board && summary.Brought.EventStands.FirstOrDefault(stand => stand.EventId == board.Event.UniqueId) is { } stand)
        {
            (stand.ScoreAfter, stand.RankAfter) = (FindMe(board)?.Score ?? 0, FindRank(board));
        }
    }

    /// <summary>Schedules reminders for the next daily leaderboards, and for the last days of the weekly one.</summary>
    public static void ScheduleLocalNotifications()
    {
        if (GetActive(isWeekly: false) is { Event: var day })
        {
            for (int i = 0; i < DaysToRemind; i++)
            {
                Remind(day.EndsOn.AddSeconds((double)i * Tuning.DailyDurationSeconds), "daily_leaderboard_starting");
            }
        }

        if (GetActive(isWeekly: true) is { Event: var week })
        {
            var lastDay = GameTime.ToLocal(week.EndsOn).Date.AddHours(HourToRemind);
            Remind(GameTime.ToUtc(lastDay.AddDays(-2)), "weekly_leaderboard_ending_2");
            Remind(GameTime.ToUtc(lastDay.AddDays(-1)), "weekly_leaderboard_ending_1");
        }
    }

    private static void Remind(DateTime time, string key)
    {
        if (time > GameTime.Now)
        {
            ServiceLocator.LocalNotifs.ScheduleLocalNotification(time, Loc.alize(LocalizationSheet.Notifications, key));
        }
    }

    public static EventType GetEventType(DailyLeaderboardType type) => type switch
    {
        DailyLeaderboardType.Wins => EventType.DailyWins,
        DailyLeaderboardType.BestTurn => EventType.DailyBestTurn,
        DailyLeaderboardType.HighScore => EventType.DailyHighScore,
        _ => EventType.DailyTotalScore,
    };

    /// <summary>Adds the player to the current leaderboards, unless that has already happened.</summary>
    private static async Task TakeSeats()
    {
        foreach (bool isWeekly in new[] { false, true })
        {
            if (GetActive(isWeekly) is { } board && !State.HasSeat(board))
            {
                int estimate = isWeekly ? 0 : EstimateScore(board.Type);
                await SetDailyLeaderboardCommand.Create(board, State.GetCycleIndex(isWeekly, GameTime.Now), estimate, isWeekly ? new() : DrawFollowers(estimate)).Enqueue();
            }
        }
    }

    /// <summary>Removes the leaderboards that the services no longer know.</summary>
    private static void CleanUp()
    {
        var (days, weeks) = (FindGone(isWeekly: false), FindGone(isWeekly: true));
        if (days.Count + weeks.Count > 0)
        {
            DailyLeaderboardCleanupCommand.Create(days, weeks).Enqueue().WrapErrors();
        }
    }

    private static List<long> FindGone(bool isWeekly) => [.. State.GetBoards(isWeekly).Keys.Where(Events!.IsForgotten)];
}
