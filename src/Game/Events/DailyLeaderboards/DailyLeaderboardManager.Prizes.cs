namespace Studio.Game;

// The prizes of leaderboards that have ended.
public sealed partial class DailyLeaderboardManager
{
    /// <summary>The pending prizes of leaderboards that have ended, earliest first. Each is shown together with the final standings.</summary>
    public EventPrizes Prizes { get; }

    /// <summary>The events of all leaderboards that the player was added to and that aren't settled yet.</summary>
    public static IEnumerable<long> Unsettled => State.GetBoards(isWeekly: false).Keys.Concat(State.GetBoards(isWeekly: true).Keys);

    private static IEnumerable<EventInstance> FindEnded() => ServiceLocator.Events.FindEnded(Unsettled);

    private static DailyLeaderboardType GetTypeOf(EventInstance timed) =>
        Enum.GetValues<DailyLeaderboardType>().FirstOrDefault(type => GetEventType(type) == timed.Configuration.Scope.Type);

    /// <summary>Returns the prize according to the services' final leaderboard, or null if it can't be loaded.</summary>
    private async Task<EventPrize?> Settle(EventInstance timed)
    {
        if (timed.IsRegistered && !await Events!.FetchTable(timed))
        {
            return null;
        }

        var board = new DailyBoard(timed, GetTypeOf(timed), State.GetBoards(isWeekly: true).ContainsKey(timed.UniqueId));
        if (!timed.IsRegistered || timed.Leaderboard?.Me is null || FindMe(board) is not { } me || Tuning.FindReward(board.IsWeekly, me.Rank + 1) is null)
        {
            return new() { Event = timed, Collect = () => Forget(board) };
        }

        return await EventPrize.OfBoard(
            timed,
            board.IsWeekly ? "weekly_leaderboard" : "daily_leaderboard",
            Loc.alize($"DailyLeaderboardType_{board.Type}"),
            new()
            {
                IsWeek = board.IsWeekly,
                About = Loc.alize($"DailyLeaderboardType_{board.Type}"),
                Icon = board.Icon,
                Standings = GetStandings(board),
                FindPrize = place => EventRewardTier.Of(Tuning.FindReward(board.IsWeekly, place)),
            },
            () => Collect(board, me));
    }

    private static async Task<IReadOnlyList<Grant>> Forget(DailyBoard board)
    {
        long[] id = [board.Event.UniqueId];
        await DailyLeaderboardCleanupCommand.Create(board.IsWeekly ? [] : id, board.IsWeekly ? id : []).Enqueue();
        return [];
    }

    private static async Task<IReadOnlyList<Grant>> Collect(DailyBoard board, EventLeaderboardMember me)
    {
        var collected = await DailyLeaderboardCollectCommand.Create(board.Event.UniqueId, me.Rank + 1, !board.IsWeekly).Enqueue();
        Stats.Count(
            StatsAction.view_ranking_finished,
            (StatsProp.type, board.IsWeekly ? "weekly" : "daily"),
            (StatsProp.position, me.Rank + 1),
            (StatsProp.objective, board.Event.Configuration.Scope.Type.ToString()),
            (StatsProp.score, me.Score));
        return collected.Given;
    }
}
