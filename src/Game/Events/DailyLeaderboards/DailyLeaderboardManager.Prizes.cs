namespace Studio.Game;

// What boards have won that have ended.
public sealed partial class DailyLeaderboardManager
{
    /// <summary>The prizes of boards that have ended, the earliest first. Each is shown with how its board has ended.</summary>
    public EventPrizes Prizes { get; }

    private static IEnumerable<EventInstance> FindEnded() =>
        ServiceLocator.Events.FindEnded(State.GetBoards(isWeekly: false).Keys.Concat(State.GetBoards(isWeekly: true).Keys));

    private static DailyLeaderboardType GetTypeOf(EventInstance timed) =>
        Enum.GetValues<DailyLeaderboardType>().FirstOrDefault(type => GetEventType(type) == timed.Configuration.Scope.Type);

    /// <summary>The services' table after the end decides.</summary>
    private async Task<EventPrize?> Settle(EventInstance timed)
    {
        if (timed.IsRegistered && !await Events!.FetchTable(timed))
        {
            return null;
        }

        var board = new DailyBoard(timed, GetTypeOf(timed), State.GetBoards(isWeekly: true).ContainsKey(timed.UniqueId));
        if (!timed.IsRegistered || timed.Leaderboard?.Me is null || FindMe(board) is not { } me || Tuning.FindReward(board.IsWeekly, me.Rank + 1) is not { } reward)
        {
            return new() { Event = timed, Collect = () => Forget(board) };
        }

        var standings = GetStandings(board);
        await EventOverDialog.Prepare(standings);
        return new()
        {
            Event = timed,
            Collect = () => Collect(board, me),
            Shown = new()
            {
                EventId = timed.UniqueId,
                EventType = board.IsWeekly ? "weekly_leaderboard" : "daily_leaderboard",
                Chest = reward.ChestType,
                Rank = me.Rank + 1,
            },
            Ending = new()
            {
                IsWeek = board.IsWeekly,
                About = Loc.alize($"DailyLeaderboardType_{board.Type}"),
                Icon = board.Icon,
                Standings = standings,
                Me = me,
                Prize = EventRewardTier.Of(reward),
                FindPrize = place => Tuning.FindReward(board.IsWeekly, place)?.Grants,
            },
        };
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
