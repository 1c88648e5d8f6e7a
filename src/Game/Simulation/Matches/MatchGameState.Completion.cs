namespace Studio.Game;

public sealed partial class MatchGameState
{
    /// <summary>
    /// Returns whether the match is over. In one experiment variant, it ends as soon as a player reaches the goal. The ranking challenge ends after a
    /// fixed number of turns.
    /// </summary>
    public bool CheckComplete(MatchTuningComponent matchTuning) => MatchId == RankingChallengeManager.MatchId
        ? Turns.Count >= SoloMatch.UsualTurns
        : IsDecided(matchTuning.ScoreWinGoal, GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) == 1);
}
