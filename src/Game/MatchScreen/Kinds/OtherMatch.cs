namespace Studio.Game;

/// <summary>A match that counts like an ordinary one, but begins at once: the first one, say.</summary>
public class OtherMatch : MatchKind
{
    internal override async Task HandleMatchEnd(Match match, MatchEndSummary summary)
    {
        var stats = GameState.Player.PlayerStats;
        int points = summary.playerPerformance.TotalPointsWon;
        int wins = stats?.OpponentWins.GetValueOrDefault(match.OpponentId) ?? 0;
        int losses = stats?.OpponentLosses.GetValueOrDefault(match.OpponentId) ?? 0;
        await ZomperMatchHandler.Score(
            AchievementScoreActionType.CompleteMatch,
            [
                new(AchievementScoreRequirementType.MatchOutcome, summary.outcome switch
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
        bool won = summary.outcome == MatchEndSummary.Outcome.Won;
        if (won && Feature.IsUnlocked(KnownETs.FeatureDailyLeaderboards))
        {
            await IncrementWeeklyWinsCommand.Create().Enqueue();
        }

        if (ServiceLocator.DailyLeaderboardManager is { } leaderboards)
        {
            await leaderboards.SubmitLeaderboardScore(DailyLeaderboardType.HighScore, points);
            await leaderboards.SubmitLeaderboardScore(DailyLeaderboardType.TotalScore, points);
            await (won ? leaderboards.SubmitLeaderboardScore(DailyLeaderboardType.Wins, 1) : Task.CompletedTask);
        }
    }
}
