namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>Books the finished match, unless that was done before, and tells how it ended.</summary>
    public async Task<MatchEndSummary> ProcessMatchEnd()
    {
        var summary = new MatchEndSummary(GameMatch) { timerDisabled = IsTimerDisabled };
        if (IsResolved)
        {
            summary.isViewingResolvedMatch = true;
            return summary;
        }

        var result = await ResolvedMatchCommand.Create(_matchId, summary.playerPerformance, summary.opponentPerformance).Enqueue();
        summary.grants = result.GenericGrantsCommandResult?.Grants;
        await HandleMatchEndAchievements(summary);
        LogGameFinishedStat();
        LogAttribution();
        return summary;
    }

    /// <summary>Tells the achievements, events and leaderboards how the match ended, each kind of match its own.</summary>
    public async Task HandleMatchEndAchievements(MatchEndSummary summary)
    {
        bool won = summary.outcome == MatchEndSummary.Outcome.Won;
        bool draw = summary.outcome == MatchEndSummary.Outcome.Draw;
        int points = summary.playerPerformance.TotalPointsWon;
        switch (GameMatch.LocalMatch?.LocalMatchType)
        {
            case LocalMatchType.HighScoreEvent:
                await ServiceLocator.HighScoreEventManager.SubmitLeaderboardScore(points);
                await Score(AchievementScoreActionType.PlayHighScoreEvent, null);
                await Score(AchievementScoreActionType.PlayAnyScoreEvent, null);
                break;
            case LocalMatchType.TotalScoreEvent:
                await ServiceLocator.TotalScoreEventManager.SubmitLeaderboardScore(points);
                await Score(AchievementScoreActionType.PlayTotalScoreEvent, null);
                await Score(AchievementScoreActionType.PlayAnyScoreEvent, null);
                break;
            case LocalMatchType.DuelJourney:
                await ServiceLocator.DuelJourney.HandleMatchComplete(won, draw);
                break;
            case LocalMatchType.PlayOffs:
                await ServiceLocator.PlayOffs.HandleMatchComplete(won, draw, points, summary.opponentPerformance.TotalPointsWon);
                break;
            default:
                await HandleOrdinaryMatchEnd(summary.outcome, points);
                break;
        }
    }

    private async Task HandleOrdinaryMatchEnd(MatchEndSummary.Outcome outcome, int points)
    {
        var stats = Player.PlayerStats;
        int wins = stats?.OpponentWins.GetValueOrDefault(GameMatch.OpponentId) ?? 0;
        int losses = stats?.OpponentLosses.GetValueOrDefault(GameMatch.OpponentId) ?? 0;
        await Score(
            AchievementScoreActionType.CompleteMatch,
            [
                new(AchievementScoreRequirementType.MatchOutcome, outcome switch
                {
                    MatchEndSummary.Outcome.Won => "win",
                    MatchEndSummary.Outcome.Lost => "lose",
                    _ => "draw",
                }),
                new(AchievementScoreRequirementType.MatchScore, points),
                new(AchievementScoreRequirementType.MyWinStreak, stats?.CurrentWinStreak ?? 0),
                new(AchievementScoreRequirementType.GamesAgainstOpponent, wins + losses),
                new(AchievementScoreRequirementType.GamesWonAgainstOpponent, wins),
            ]);
        if (ServiceLocator.DailyLeaderboardManager is not { } leaderboards)
        {
            return;
        }

        await leaderboards.SubmitLeaderboardScore(DailyLeaderboardType.HighScore, points);
        await leaderboards.SubmitLeaderboardScore(DailyLeaderboardType.TotalScore, points);
        if (outcome == MatchEndSummary.Outcome.Won)
        {
            if (Feature.IsUnlocked(KnownETs.FeatureDailyLeaderboards))
            {
                await IncrementWeeklyWinsCommand.Create().Enqueue();
            }

            await leaderboards.SubmitLeaderboardScore(DailyLeaderboardType.Wins, 1);
        }
    }
}
