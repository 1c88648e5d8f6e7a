/*
 * Both checks find the objective through the id in the player's state and measure the match's
 * score and turns against it. IsMatchComplete says whether play stops after a turn, DidWin whether
 * the result is a win, so a match can be complete and still lost. ZomperOccurred must be current
 * first, which is why SoloChallengeMatch.CountTurn notes the turn before asking.
 */
namespace Studio.Game;

/// <summary>Decides when a match of the solo challenge is over, and whether the player has reached the goal.</summary>
public static class SoloChallengeRules
{
    /// <summary>Null when the content has no such objective.</summary>
    public static SoloChallengeObjective? GetObjective(int objectiveId) =>
        GameState.Player.GetEntityTemplateById(KnownETs.SoloChallengeTuning)?.Components?.SoloChallengeTuning
            ?.Objectives.FirstOrDefault(o => o.Id == objectiveId);

    public static bool IsMatchComplete(MatchGameState match, SoloChallengeState? state)
    {
        if (state is null || GetObjective(state.CurrentObjectiveId) is not { } objective)
        {
            return false;
        }

        // Only the last turn counts here, as earlier ones were checked when they were played;
        // without turns the score is 0.
        int score = objective.Type == SoloChallengeObjectiveType.ScoreSingleTurn ? match.Turns.LastOrDefault()?.Score ?? 0 : match.MyPlayer!.Score;
        // This also ends a ScoreExact match that overshoots: with a target of 100, a score of 120
        // is complete, but DidWin returns false.
        return score >= objective.TargetScore
            || match.Turns.Count >= objective.TurnLimit
            || (objective.Type == SoloChallengeObjectiveType.ScoreNoZomper && state.ZomperOccurred);
    }

    public static bool DidWin(MatchGameState match, SoloChallengeState? state)
    {
        if (state is null || GetObjective(state.CurrentObjectiveId) is not { } objective)
        {
            return false;
        }

        int score = match.MyPlayer!.Score;
        return objective.Type switch
        {
            SoloChallengeObjectiveType.ScoreTotal => score >= objective.TargetScore,
            SoloChallengeObjectiveType.ScoreSingleTurn => match.Turns.Any(t => t.Score >= objective.TargetScore),
            SoloChallengeObjectiveType.ScoreNoZomper => !state.ZomperOccurred && score >= objective.TargetScore,
            SoloChallengeObjectiveType.ScoreExact => score == objective.TargetScore,
            _ => false,
        };
    }
}
