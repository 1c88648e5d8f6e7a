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
        if (ServiceLocator.DailyLeaderboardManager is { } boards)
        {
            // A match of the ranking challenge is played for points, and beats nobody.
            await boards.CountMatch(match.UniqueId, points, summary.outcome == MatchEndSummary.Outcome.Won && !match.IsRankingChallengeMatch);
        }
    }
}
