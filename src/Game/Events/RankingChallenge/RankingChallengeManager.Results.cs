namespace Studio.Game;

// Who stands where, how days and weeks have ended, and what is told to players who are away.
public sealed partial class RankingChallengeManager
{
    private const int LongestBoard = 200;

    /// <summary>How days and weeks have ended that the player has played in. They wait until the player has seen them.</summary>
    public EventPrizes<RankingResult> Results { get; }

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

    /// <summary>Reminds the player of the next day, and of the end of a week that was played in.</summary>
    public static void ScheduleLocalNotifications()
    {
        if (Week is not { } week || Today is not { } today)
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
        LocalNotifManager.FindDaytime(time), Loc.alize(LocalizationSheet.Notifications, key + "_body"), Loc.alize(LocalizationSheet.Notifications, key + "_title"));

    private static IEnumerable<EventInstance> FindEnded() => FindEnded(RankingDay.All(GameState.Player));

    private static IEnumerable<EventInstance> FindEnded(IEnumerable<RankingDay> days) => Events is not { } events ? []
        : days.Where(day => day.Daily is not { Resolved: true }).Select(day => events.GetEvent(day.EventId)).OfType<EventInstance>().Where(timed => timed.IsClaimable);

    /// <summary>The services tell the other players' points once all are counted. Until then nobody knows the place.</summary>
    private async Task<(bool IsKnown, RankingResult? Result)> Settle(EventInstance timed)
    {
        if (Events is not { } events || !await events.SendPoints()
            || (timed.IsRegistered && (!await events.Service.RefreshLeaderboards(timed.UniqueId) || timed.Leaderboard is null))
            || ServiceLocator.RankingChallenge != this)
        {
            return (false, null);
        }

        var day = RankingDay.Find(GameState.Player, timed.UniqueId);
        if (day is { IsWeek: true } && FindEnded(day.Days).Any(open => !Results.IsWaiting(open.UniqueId)))
        {
            // With a week its days are forgotten. One that nobody has told of yet may have won something.
            return (false, null);
        }

        if (day is null)
        {
            return (true, null);
        }

        var standings = GetStandings(day, timed);
        await EventOverDialog.Prepare(standings);
        return (true, new(day, timed, standings));
    }

    private async Task HandOut(RankingResult result)
    {
        var (day, prize) = (result.Day, result.Prize);
        if (result.Me is not null)
        {
            await EventOverDialog.Display(new()
            {
                IsWeek = day.IsWeek,
                About = day.IsWeek ? Loc.alize("ranking_challenge_name") : NameDay(result.Event.StartsOn, "dddd"),
                Icon = "icons/crown",
                Standings = result.Standings,
                Me = result.Me,
                Prize = prize,
                FindPrize = place => GetRewardTier(place, result.Event)?.Rewards,
            });
        }

        if (ServiceLocator.RankingChallenge != this)
        {
            return;
        }

        var over = RankingChallengeEventOverCommand.Create(day.WeeklyEventId, day.Index, prize?.Rewards ?? [], result.Me?.Rank + 1 ?? 0);
        var given = (await over.Enqueue()).Given ?? [];
        if (result.Me is not { } me)
        {
            return;
        }

        Stats.Count(StatsAction.ranking_challenge_result, (StatsProp.type, RankingChallengeEventOverCommand.GetName(day.IsWeek)), (StatsProp.rank, me.Rank + 1), (StatsProp.score, me.Score));
        if (given.Count > 0)
        {
            await EventChestOverlayDialog.Display(prize!.ChestType, [.. given], me.Rank + 1, MatchId);
        }
    }
}
