namespace Studio.Game;

// What boards have won that have ended.
public sealed partial class DailyLeaderboardManager
{
    /// <summary>They wait for the player, the earliest first. Each is shown with how its board has ended.</summary>
    public EventPrizes<DailyBoardPrize> Prizes { get; }

    private static IEnumerable<EventInstance> FindEnded() => Events is not { } events ? []
        : State.GetBoards(isWeekly: false).Keys.Concat(State.GetBoards(isWeekly: true).Keys).Select(events.GetEvent).OfType<EventInstance>().Where(timed => timed.IsClaimable);

    private static DailyLeaderboardType GetTypeOf(EventInstance timed) =>
        Enum.GetValues<DailyLeaderboardType>().FirstOrDefault(type => GetEventType(type) == timed.Configuration.Scope.Type);

    /// <summary>The services' table after the end decides.</summary>
    private async Task<(bool IsKnown, DailyBoardPrize? Prize)> Settle(EventInstance timed)
    {
        bool hasPlayed = timed.IsRegistered || GameEventManager.GetScore(timed) > 0;
        if (hasPlayed && (Events is not { } events || !await events.SendPoints() || !await events.Service.RefreshLeaderboards(timed.UniqueId) || timed.Leaderboard is null))
        {
            return (false, null);
        }

        if (ServiceLocator.DailyLeaderboardManager != this)
        {
            // The game has started anew, perhaps for somebody else.
            return (false, null);
        }

        var board = new DailyBoard(timed, GetTypeOf(timed), State.GetBoards(isWeekly: true).ContainsKey(timed.UniqueId));
        if (timed.Leaderboard?.Me is not null && FindMe(board) is { } me && Tuning.FindReward(board.IsWeekly, me.Rank + 1) is { } reward)
        {
            var standings = GetStandings(board);
            await EventOverDialog.Prepare(standings);
            return (true, new(board, standings, me, reward));
        }

        long[] id = [timed.UniqueId];
        await DailyLeaderboardCleanupCommand.Create(board.IsWeekly ? [] : id, board.IsWeekly ? id : []).Enqueue();
        return (true, null);
    }

    /// <summary>Shows how the board has ended, and opens the chest.</summary>
    private async Task HandOut(DailyBoardPrize prize)
    {
        var board = prize.Board;
        await EventOverDialog.Display(new()
        {
            IsWeek = board.IsWeekly,
            About = Loc.alize($"DailyLeaderboardType_{board.Type}"),
            Icon = board.Icon,
            Standings = prize.Standings,
            Me = prize.Me,
            Prize = EventRewardTier.Of(prize.Reward),
            FindPrize = place => Tuning.FindReward(board.IsWeekly, place)?.Grants,
        });
        if (ServiceLocator.DailyLeaderboardManager != this)
        {
            return;
        }

        var collected = await DailyLeaderboardCollectCommand.Create(board.Event.UniqueId, prize.Rank, !board.IsWeekly).Enqueue();
        if (collected.Given is { Count: > 0 } given)
        {
            await EventChestOverlayDialog.Display(prize.Reward.ChestType, [.. given], prize.Rank, board.IsWeekly ? "weekly_leaderboard" : "daily_leaderboard");
            Stats.Count(
                StatsAction.view_ranking_finished,
                (StatsProp.type, board.IsWeekly ? "weekly" : "daily"),
                (StatsProp.position, prize.Rank),
                (StatsProp.objective, board.Event.Configuration.Scope.Type.ToString()),
                (StatsProp.score, prize.Me.Score));
        }
    }
}
