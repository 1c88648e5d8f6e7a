namespace Studio.Game;

/// <summary>A match that counts for achievements and boards: an ordinary one, and some that are played alone.</summary>
public class CountedMatch : MatchKind
{
    /// <summary>Whether there is anything to win; else the match is only played for its points.</summary>
    protected virtual bool CanBeWon => true;

    /// <summary>Somebody has lost against the player.</summary>
    public bool HasBeaten(Match match, MatchEndSummary summary) => CanBeWon && !match.IsSoloMatch && summary.outcome == MatchEndSummary.Outcome.Won;

    internal override async Task HandleMatchEnd(Match match, MatchEndSummary summary)
    {
        // Only ordinary matches make streaks.
        int streak = match.IsClassicMatch ? GameState.Player.PlayerStats.CurrentWinStreak : 0;
        var (wins, losses) = match.Wins;
        var outcome = CanBeWon ? summary.outcome : MatchEndSummary.Outcome.Draw;
        int points = summary.playerPerformance.TotalPointsWon;
        await ZomperMatchHandler.Score(
            AchievementScoreActionType.CompleteMatch,
            [
                new(AchievementScoreRequirementType.MatchOutcome, outcome switch
                {
                    MatchEndSummary.Outcome.Won => "win",
                    MatchEndSummary.Outcome.Lost => "lose",
                    _ => "draw",
                }),
                new(AchievementScoreRequirementType.MatchScore, points),
                new(AchievementScoreRequirementType.MyWinStreak, streak),
                new(AchievementScoreRequirementType.GamesAgainstOpponent, wins + losses),
                new(AchievementScoreRequirementType.GamesWonAgainstOpponent, wins),
            ]);
    }
}
