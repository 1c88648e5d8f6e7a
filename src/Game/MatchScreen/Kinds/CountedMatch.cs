namespace Studio.Game;

/// <summary>A match that counts for achievements and boards: an ordinary one, and some that are played alone.</summary>
public class CountedMatch : MatchKind
{
    /// <summary>Whether there is anything to win; else the match is only played for its points.</summary>
    protected virtual bool CanBeWon => true;

    /// <summary>Somebody has lost against the player.</summary>
    public static bool HasBeaten(Match match, MatchEndSummary summary) => !match.IsSoloMatch && summary.outcome == MatchEndSummary.Outcome.Won;

    /// <summary>Counts the match for achievements, in the command that books it.</summary>
    internal void CountDeed(Player player, Match match, MatchCompletionPerformance performance)
    {
        // Only ordinary matches make streaks.
        int streak = match.IsClassicMatch ? player.PlayerStats.CurrentWinStreak : 0;
        var (wins, losses) = match.Wins;
        player.CountDeed(
            AchievementScoreActionType.CompleteMatch,
            [
                new(AchievementScoreRequirementType.MatchOutcome, !CanBeWon || performance.DidDraw ? "draw" : performance.DidWin ? "win" : "lose"),
                new(AchievementScoreRequirementType.MatchScore, performance.TotalPointsWon),
                new(AchievementScoreRequirementType.MyWinStreak, streak),
                new(AchievementScoreRequirementType.GamesAgainstOpponent, wins + losses),
                new(AchievementScoreRequirementType.GamesWonAgainstOpponent, wins),
            ]);
    }
}
