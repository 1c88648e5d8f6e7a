namespace Studio.Game;

// Who stands where, how days and weeks have ended, and what is told to players who are away.
public sealed partial class RankingChallengeManager
{
    private const int LongestBoard = 200;

    /// <summary>How days and weeks have ended that the player has played in. They wait until the player has seen them.</summary>
    public EventPrizes Results { get; }

    /// <summary>What a place wins, counted from 1; null for nothing.</summary>
    public static EventRewardTier? GetRewardTier(int rank, EventInstance? timed) =>
        timed?.Configuration.Rewards.PrizeTiers.Find(tier => tier.StartThreshold <= rank && rank <= tier.EndThreshold);

    /// <summary>Gives a day's or a week's board, from the first place on. A bot comes after all who have as many points.</summary>
    public static List<EventLeaderboardMember> GetStandings(RankingDay day, EventInstance timed)
    {
        var members = GameEventManager.GetMembers(timed);
        var seated = members.Select(member => member.PlayerId).ToHashSet();
        members.AddRange(day.State.BotIds.Where(bot => !seated.Contains(bot)).Select(bot => new EventLeaderboardMember { PlayerId = bot, Score = day.GetBotScore(bot) ?? 0 }));
        return [.. members.Where(member => member.Score > 0).OrderByDescending(member => member.Score).Take(LongestBoard).Select((member, place) => member with { Rank = place })];
    }

    /// <summary>The player's place on the board of a day, counted from 0; -1 for none, and as long as nobody knows the others.</summary>
    public static int FindRank(EventInstance today) => today.Leaderboard is not null && RankingDay.Find(GameState.Player, today.UniqueId) is { } day
        ? GetStandings(day, today).FindIndex(member => member.PlayerId == GameState.Player.Id)
        : -1;

    /// <summary>Reminds the player of the next day, and of the end of a week that was played in.</summary>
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

    /// <summary>The days and weeks that the player has played in and that are not settled, by their events.</summary>
    public static IEnumerable<long> Unsettled => RankingDay.All(GameState.Player).Where(day => day.IsOpen).Select(day => day.EventId);

    private static IEnumerable<EventInstance> FindEnded() => ServiceLocator.Events.FindEnded(Unsettled);

    /// <summary>The services tell the other players' points once all are counted. Until then nobody knows the place.</summary>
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

    /// <param name="rank">Counted from 1; 0 for who has no place.</param>
    private static async Task<IReadOnlyList<Grant>> Close(RankingDay day, IEnumerable<Grant> prize, int rank) =>
        (await RankingChallengeEventOverCommand.Create(day.WeeklyEventId, day.Index, prize, rank).Enqueue()).Given;
}
