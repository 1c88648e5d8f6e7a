namespace Studio.Game;

/// <summary>
/// The boards of the day and of the week. What counts there changes from board to board. Playing is joining: each match counts, and the
/// services seat everybody against others.
/// </summary>
public sealed partial class DailyLeaderboardManager : IUpdateable
{
    /// <summary>For how many days the player is reminded of new boards.</summary>
    private const int DaysToRemind = 5;

    private const int HourToRemind = 11;

    public DailyLeaderboardManager() => Prizes = new(FindEnded, Settle);

    public float UpdateFrequencySeconds => 30;

    public static bool IsFeatureUnlocked => Feature.IsUnlocked(KnownETs.FeatureDailyLeaderboards);

    public static DailyLeaderboardComponent Tuning => ET.Get(KnownETs.FeatureDailyLeaderboards)!.Components.DailyLeaderboard;

    private static DailyLeaderboardState State => GameState.Player.DailyLeaderboardState ?? new();

    private static GameEventManager? Events => ServiceLocator.Events is { Enabled: true } events ? events : null;

    public void Init() => UpdateManager.Instance.Register(this);

    /// <summary>Puts the player on the boards that are on, and forgets those that the services don't know any more.</summary>
    public void Update()
    {
        if (Events is not null && GameState.Player is not null && IsFeatureUnlocked)
        {
            TakeSeats().WrapErrors();
            CleanUp();
        }
    }

    /// <summary>The board that is on now; null while the services have none.</summary>
    public static DailyBoard? GetActive(bool isWeekly)
    {
        if (!IsFeatureUnlocked || Events is not { } events)
        {
            return null;
        }

        var type = GetType(isWeekly);
        return events.GetActiveEvents().Find(timed => timed.Configuration.Scope.Type == GetEventType(type)) is { } timed ? new(timed, type, isWeekly) : null;
    }

    /// <summary>What counts on the board that is on now, or will be next.</summary>
    public static DailyLeaderboardType GetType(bool isWeekly) => Tuning.GetType(isWeekly, State.GetCycleIndex(isWeekly, GameTime.Now));

    /// <summary>Seats the player on boards that have begun meanwhile, and notes how a match found him there. Its points go to all events at once.</summary>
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

    /// <summary>Notes how the match has changed that, now that its points are counted.</summary>
    public void NoteGain(MatchEndSummary summary)
    {
        if (GetActive(isWeekly: false) is { } board && summary.Brought.EventStands.FirstOrDefault(stand => stand.EventId == board.Event.UniqueId) is { } stand)
        {
            (stand.ScoreAfter, stand.RankAfter) = (FindMe(board)?.Score ?? 0, FindRank(board));
        }
    }

    /// <summary>Reminds the player of the next boards of the day, and of the last days of the week.</summary>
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

    /// <summary>Puts the player on each board that has begun since the last one.</summary>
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

    /// <summary>Forgets the boards that the services don't know any more.</summary>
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
