namespace Studio.Game;

public sealed partial class MatchGameState
{
    private const string RankingChallengeId = "ranking_challenge";
    private const int RankingChallengeTurns = 10;

    /// <summary>Whether the match is over. In one variant of an experiment it ends at the goal, and the ranking challenge only counts turns.</summary>
    public bool CheckComplete(MatchTuningComponent matchTuning) => MatchId == RankingChallengeId
        ? Turns.Count >= RankingChallengeTurns
        : IsDecided(matchTuning.ScoreWinGoal, GameState.Player.GetExperimentVariant(ExperimentNames.TurnOrder, 0) == 1);
}
