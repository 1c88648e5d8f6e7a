namespace Studio.Game;

/// <summary>Ends the player's turn after the match has received it, and counts it in the player record.</summary>
public sealed partial class MatchPlayerTurnEndCommand : ISimpleCommand, ICommandFinal
{
    private const int MaxSavedTurns = 200;
    private const int BestTurnLasts = 100;
    private const int GamesBeforeEarnings = 2;

    private static readonly Logger _log = Logger.For<MatchPlayerTurnEndCommand>();

    /// <param name="turnScore">0 for a bust.</param>
    /// <param name="boards">All dice that were set aside, including those banked at the end.</param>
    /// <param name="superScores">The number of combinations above a triple, by type.</param>
    /// <param name="cups">The league cups for these combinations.</param>
    public static PlayerCommand Create(string matchId, int turnScore, IEnumerable<RoundBoardState> boards, Dictionary<int, int> superScores, int cups = 0) => new()
    {
        MatchPlayerTurnEnd = new() { MatchId = matchId, TurnScore = turnScore, SuperScores = { superScores }, Boards = { boards }, Cups = cups },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchPlayerTurnEnd command.");
        var turn = ServiceLocator.Zomper.GetPlayerTurnState(MatchId, player);
        int played = ServiceLocator.Zomper.CountTurns(MatchId, player);
        if (turn.Status == PlayerTurnStatus.RoundOver && !(turn.HasTurnsBooked && played > turn.TurnsBooked))
        {
            _log.Warn("The turn has already ended");
            return PlayerCommandResult.OK();
        }

        turn.End();
        turn.Cups += Cups;
        turn.TurnsBooked = Math.Max(turn.TurnsBooked + 1, played);
        player.PlayerStats ??= new();
        player.DailyTurnsCompleted++;
        player.TurnsCompleted++;
        RecordBestTurn(player.DailyLeaderboardState ??= new());
        if (ServiceLocator.Zomper.GetMatch(MatchId)?.IsClassicMatch == true)
        {
            UpdateStats(player.PlayerStats);
            HandleTurnProgressChest(player, now, TurnScore);
        }

        AdTuningTurnPlayed(player, now);
        player.SavedPlayerTurns.Add(new MatchGameStateTurn { Score = TurnScore, Boards = { Boards } });
        while (player.SavedPlayerTurns.Count > MaxSavedTurns)
        {
            player.SavedPlayerTurns.RemoveAt(0);
        }

        if (player.PlayerStats.GamesStarted >= GamesBeforeEarnings)
        {
            TrackAccumulatedLtvCommand.TrackAccumulatedLtvPeriod(player);
            RewardedIncrementProgressiveLtvCommand.IncrementProgressiveLtv(player, now);
        }

        ZomperMatchHandler.HandleSubmitTurnAchievements(player, TurnScore, Boards);
        return PlayerCommandResult.OK();
    }

    /// <summary>The best turn is kept for a hundred turns, then replaced by the next one, even if that has a lower score.</summary>
    private void RecordBestTurn(DailyLeaderboardState history)
    {
        int recorded = ++history.PlayerHistoryTurnsRecorded;
        if (TurnScore >= history.PlayerHistoryBestTurn || recorded - history.PlayerHistoryBestTurnRecordedAt > BestTurnLasts)
        {
            history.PlayerHistoryBestTurn = TurnScore;
            history.PlayerHistoryBestTurnRecordedAt = recorded;
        }
    }

    private void UpdateStats(PlayerStatistics stats)
    {
        stats.HighestRoundScore = Math.Max(stats.HighestRoundScore, TurnScore);
        long sum = ((long)stats.AverageRoundScore * stats.RoundsPlayed) + TurnScore;
        stats.AverageRoundScore = (int)(sum / ++stats.RoundsPlayed);
        foreach (var (type, count) in SuperScores)
        {
            stats.SuperScoreCounts.AddOrIncrement(type, count);
            stats.SuperScores += count;
        }
    }
}
