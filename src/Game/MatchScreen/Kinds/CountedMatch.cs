namespace Studio.Game;

/// <summary>A match that counts for achievements and leaderboards: a classic match, or one of several kinds without an opponent.</summary>
public class CountedMatch : MatchKind
{
    /// <summary>False if the match can't be won and is only played for points.</summary>
    protected virtual bool CanBeWon => true;

    /// <summary>Returns true if the player has beaten an opponent.</summary>
    public static bool HasBeaten(Match match, MatchEndSummary summary) => !match.IsSoloMatch && summary.outcome == MatchEndSummary.Outcome.Won;

    /// <summary>Counts the match for achievements, as part of the command that counts the match.</summary>
    internal void CountDeed(Player player, Match match, MatchCompletionPerformance performance)
    {
        // Only classic matches count for win streaks. A match that was lost days ago can leave later wins in the streak, but adds nothing to it.
        int streak = match.IsClassicMatch && performance.DidWin ? player.PlayerStats.CurrentWinStreak : 0;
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
