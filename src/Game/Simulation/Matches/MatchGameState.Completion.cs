namespace Studio.Game;

public sealed partial class MatchGameState
{
    private const string RankingChallengeId = "ranking_challenge";
    private const int RankingChallengeTurns = 10;

    /// <summary>
    /// Whether the match is over: someone has reached the goal and both have had the same number of turns. In one variant of an
    /// experiment the turns don't matter, and the ranking challenge only counts turns.
    /// </summary>
    public bool CheckComplete(MatchTuningComponent matchTuning)
    {
        if (MatchId == RankingChallengeId)
        {
            return Turns.Count >= RankingChallengeTurns;
        }

        if (MyPlayer is not { } mine || OpponentPlayer is not { } theirs)
        {
            // Whoever began still waits for somebody to take the other seat.
            return false;
        }

        int reached = new[] { mine, theirs }.Count(p => p.Score >= matchTuning.ScoreWinGoal);
        return reached == 2 || (reached == 1 && (GetNumTurnsForPlayer(mine.PlayerId) == GetNumTurnsForPlayer(theirs.PlayerId)
            || GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) == 1));
    }
}
