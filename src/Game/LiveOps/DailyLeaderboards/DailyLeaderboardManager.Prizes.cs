namespace Studio.Game;

// What boards have won that have ended.
public sealed partial class DailyLeaderboardManager
{
    private const double ShortestPause = 30;
    private const double LongestPause = 600;

    private readonly List<DailyBoardPrize> _prizes = [];
    private Task _look = Task.CompletedTask;
    private Task _handOut = Task.CompletedTask;
    private double _pause;
    private double _restsUntil;

    /// <summary>They wait for the player, the earliest first.</summary>
    public IReadOnlyList<DailyBoardPrize> Prizes => _prizes;

    /// <summary>
    /// Asks how the boards have ended that are not settled. The services' table after the end decides: while they don't answer, the board
    /// stays open, and they are asked again after ever longer pauses. Who asks meanwhile waits for the same answer.
    /// </summary>
    public Task LookForPrizes() =>
        !_look.IsCompleted ? _look
        : Events is not null && GameApp.Current.Clock.RealTime >= _restsUntil && FindEnded() is { Count: > 0 } ended ? _look = Look(ended)
        : Task.CompletedTask;

    /// <summary>Shows how each board has ended that has won something, and opens its chest, one after another.</summary>
    public Task HandOutPrizes() => _handOut.IsCompleted ? _handOut = HandOut() : _handOut;

    private List<DailyBoard> FindEnded() =>
    [
        .. new[] { false, true }
            .SelectMany(isWeekly => State.GetBoards(isWeekly).Keys.Select(id => (Event: Events!.GetEvent(id), IsWeekly: isWeekly)))
            .Where(board => board.Event is { IsClaimable: true } && !_prizes.Exists(prize => prize.Board.Event.UniqueId == board.Event.UniqueId))
            .OrderBy(board => board.Event!.EndsOn)
            .Select(board => new DailyBoard(board.Event!, GetTypeOf(board.Event!), board.IsWeekly)),
    ];

    private static DailyLeaderboardType GetTypeOf(EventInstance timed) =>
        Enum.GetValues<DailyLeaderboardType>().FirstOrDefault(type => GetEventType(type) == timed.Configuration.Scope.Type);

    private async Task Look(List<DailyBoard> ended)
    {
        bool isAnswered = true;
        foreach (var board in ended)
        {
            isAnswered &= await Settle(board);
        }

        _pause = isAnswered ? 0 : Math.Clamp(_pause * 2, ShortestPause, LongestPause);
        _restsUntil = GameApp.Current.Clock.RealTime + _pause;
    }

    /// <summary>False when the services don't answer.</summary>
    private async Task<bool> Settle(DailyBoard board)
    {
        var timed = board.Event;
        bool hasPlayed = timed.IsRegistered || GameEventManager.GetScore(timed) > 0;
        if (hasPlayed && (Events is not { } events || !await events.SendPoints() || !await events.Service!.RefreshLeaderboards(timed.UniqueId) || timed.Leaderboard is null))
        {
            return false;
        }

        if (ServiceLocator.DailyLeaderboardManager != this)
        {
            // The game has started anew, perhaps for somebody else.
            return false;
        }

        if (timed.Leaderboard?.Me is not null && FindMe(board) is { } me && Tuning.FindReward(board.IsWeekly, me.Rank + 1) is { } reward)
        {
            _prizes.Add(new(board, GetStandings(board), me, reward));
        }
        else
        {
            long[] id = [timed.UniqueId];
            await DailyLeaderboardCleanupCommand.Create(board.IsWeekly ? [] : id, board.IsWeekly ? id : []).Enqueue();
        }

        return true;
    }

    private async Task HandOut()
    {
        while (_prizes is [var prize, ..])
        {
            await DailyLeaderboardOverDialog.Display(prize);
            if (ServiceLocator.DailyLeaderboardManager != this)
            {
                return;
            }

            var (board, id) = (prize.Board, prize.Board.Event.UniqueId);
            var collected = await DailyLeaderboardCollectCommand.Create(id, prize.Rank, !board.IsWeekly).Enqueue();
            _prizes.Remove(prize);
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
}
