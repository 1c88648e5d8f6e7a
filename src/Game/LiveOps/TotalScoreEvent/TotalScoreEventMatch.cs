/*
 * Scores the achievement actions for this event and for any score event, then submits the player's
 * points to the total-score manager. Each call waits for the one before, so an exception skips the
 * rest.
 */
namespace Studio.Game;

public sealed class TotalScoreEventMatch : MatchKind
{
    internal override async Task HandleMatchEnd(Match match, MatchEndSummary summary)
    {
        await ZomperMatchHandler.Score(AchievementScoreActionType.PlayTotalScoreEvent, null);
        await ZomperMatchHandler.Score(AchievementScoreActionType.PlayAnyScoreEvent, null);
        await ServiceLocator.TotalScoreEventManager.SubmitLeaderboardScore(summary.playerPerformance.TotalPointsWon);
    }
}
