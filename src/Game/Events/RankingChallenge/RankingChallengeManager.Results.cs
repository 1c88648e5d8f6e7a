namespace Studio.Game;

// Standings, prizes and notifications of the ranking challenge.
public sealed partial class RankingChallengeManager
{
    private const int LongestBoard = 200;

    /// <summary>The pending results of days and weeks in which the player has played.</summary>
    public EventPrizes Results { get; }

    /// <summary>Returns the prize for a place, from 1, or null if there is none.</summary>
    public static EventRewardTier? GetRewardTier(int rank, EventInstance? timed) =>
        timed?.Configuration.Rewards.PrizeTiers.Find(tier => tier.StartThreshold <= rank && rank <= tier.EndThreshold);

    /// <summary>Returns the leaderboard of a day or a week, first place first. Bots are ranked below players with the same score.</summary>
    public static List<EventLeaderboardMember> GetStandings(RankingDay day, EventInstance timed)
    {
        var members = GameEventManager.GetMembers(timed);
        var seated = members.Select(member => member.PlayerId).ToHashSet();
        members.AddRange(day.State.BotIds.Where(bot => !seated.Contains(bot)).Select(bot => new EventLeaderboardMember { PlayerId = bot, Score = day.GetBotScore(bot) ?? 0 }));
        return [.. members.Where(member => member.Score > 0).OrderByDescending(member => member.Score).Take(LongestBoard).Select((member, place) => member with { Rank = place })];
    }

    /// <summary>
    /// Returns the player's place on the leaderboard of a day, from 0. -1 if there is none, or if the leaderboard hasn't been loaded yet.
    /// </summary>
    public static int FindRank(EventInstance today) => today.Leaderboard is not null && RankingDay.Find(GameState.Player, today.UniqueId) is { } day
        ? GetStandings(day, today).FindIndex(member => member.PlayerId == GameState.Player.Id)
        : -1;

    /// <summary>Schedules reminders for the next day, and for the end of a week in which the player has played.</summary>
    public static void ScheduleLocalNotifications()
    {
        if (Week is not { } week || Today is not { } today || today.EndsOn <= GameTime.Now)
        {
            return;
        }

        if (GameEventManager.GetScore(week) > 0)
        {
            Remind(week.EndsOn, "ranking_challenge_weekly_end");
        }

        if (today.EndsOn < week.EndsOn)
        {
            Remind(today.EndsOn, "ranking_challenge_new_day");
        }
    }

    private static void Remind(DateTime time, string key) => ServiceLocator.LocalNotifs.ScheduleLocalNotification(
        time, Loc.alize(LocalizationSheet.Notifications, key + "_body"), Loc.alize(LocalizationSheet.Notifications, key + "_title"));

    /// <summary>The events of days and weeks in which the player has played and that aren't settled yet.</summary>
    public static IEnumerable<long> Unsettled => RankingDay.All(GameState.Player).Where(day => day.IsOpen).Select(day => day.EventId);

    private static IEnumerable<EventInstance> FindEnded() => ServiceLocator.Events.FindEnded(Unsettled);

    /// <summary>Returns the result of a day or a week. The player's place is only known once the services have counted all points.</summary>
    private static async Task<EventPrize?> Settle(EventInstance timed)
    {
        var day = RankingDay.Find(GameState.Player, timed.UniqueId)!;
        if (!day.HasPoints)
        {
            return new() { Event = timed, Collect = () => Close(day, [], rank: 0) };
        }

        if (timed.IsRegistered && !await Events!.FetchTable(timed))
        {
            return null;
        }

        var standings = GetStandings(day, timed);
        if (standings.Find(member => member.PlayerId == GameState.Player.Id) is not { } me)
        {
            return new() { Event = timed, Collect = () => Close(day, [], rank: 0) };
        }

        return await EventPrize.OfBoard(
            timed,
            MatchId,
            Loc.alize("ranking_challenge_name"),
            new()
            {
                IsWeek = day.IsWeek,
                About = day.IsWeek ? Loc.alize("ranking_challenge_name") : NameDay(timed.StartsOn, "dddd"),
                Icon = "icons/crown",
                Standings = standings,
                FindPrize = place => GetRewardTier(place, timed),
            },
            () => Collect(day, me, GetRewardTier(me.Rank + 1, timed)));
    }

    private static async Task<IReadOnlyList<Grant>> Collect(RankingDay day, EventLeaderboardMember me, EventRewardTier? prize)
    {
        Stats.Count(StatsAction.ranking_challenge_result, (StatsProp.type, RankingChallengeEventOverCommand.GetName(day.IsWeek)), (StatsProp.rank, me.Rank + 1), (StatsProp.score, me.Score));
        return await Close(day, prize?.Rewards ?? [], me.Rank + 1);
    }

    /// <param name="rank">The player's place, from 1. 0 if there is none.</param>
    private static async Task<IReadOnlyList<Grant>> Close(RankingDay day, IEnumerable<Grant> prize, int rank) =>
        (await RankingChallengeEventOverCommand.Create(day.WeeklyEventId, day.Index, prize, rank).Enqueue()).Given;
}
