namespace Studio.Game;

public sealed partial class MatchGameState
{
    /// <summary>Whether the match is over. In one variant of an experiment it ends at the goal, and the ranking challenge only counts turns.</summary>
    public bool CheckComplete(MatchTuningComponent matchTuning) => MatchId == RankingChallengeManager.MatchId
        ? Turns.Count >= SoloMatch.UsualTurns
        : IsDecided(matchTuning.ScoreWinGoal, GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) == 1);
}
