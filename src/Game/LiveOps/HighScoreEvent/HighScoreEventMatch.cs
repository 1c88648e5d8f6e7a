/*
 * At the end of a match it scores two achievement actions, one for this event and one for any
 * score event, and then submits the player's points. The calls are awaited in turn, so an
 * exception in one skips those after it.
 */
namespace Studio.Game;

public sealed class HighScoreEventMatch : MatchKind
{
    internal override async Task HandleMatchEnd(Match match, MatchEndSummary summary)
    {
        await ZomperMatchHandler.Score(AchievementScoreActionType.PlayHighScoreEvent, null);
        await ZomperMatchHandler.Score(AchievementScoreActionType.PlayAnyScoreEvent, null);
        await ServiceLocator.HighScoreEventManager.SubmitLeaderboardScore(summary.playerPerformance.TotalPointsWon);
    }
}
