/*
 * Turns a match into properties for analytics, adding scores only if the state holds both players,
 * and a result only if the match is also complete.
 */
namespace Studio.Game;

public sealed partial class AnalyticsManager
{
    /// <summary>Returns the properties that are sent with every analytics event about a match.</summary>
    public Dictionary<StatsProp, object?> GetMatchProperties(Match match)
    {
        var state = match.DeserializedGameState;
        // In the conditional chains the first match wins, so their order sets the priority. A
        // match that was both cancelled and timed out is "canceled", and "completed" requires that
        // none of the three flags is set.
        var properties = new Dictionary<StatsProp, object?>
        {
            [StatsProp.game_mode] = match.Mode,
            [StatsProp.round] = state?.CurrentRound,
            [StatsProp.opponent] = match.IsBotMatch ? "bot" : ServiceLocator.Social.Friends.IsFriend(match.OpponentId) ? "friend" : "random",
            [StatsProp.game_id] = match.UniqueId,
            [StatsProp.match_source] = match.Source,
            [StatsProp.status] = match.Status,
            [StatsProp.disposition] = match.WasCancelled ? "canceled"
                : match.TimedOut ? "timed_out"
                : match.Conceded ? "conceded"
                : match.Status == Match.MatchStatus_Complete ? "completed"
                : "incomplete",
        };
        // Also false for a missing state, whose round is then reported as null.
        if (state is { MyPlayer: { } me, OpponentPlayer: { } opponent })
        {
            properties[StatsProp.score] = me.Score;
            properties[StatsProp.opponent_score] = opponent.Score;
            if (match.Status == Match.MatchStatus_Complete)
            {
                properties[StatsProp.result] = me.Score > opponent.Score ? "won" : me.Score == opponent.Score ? "draw" : "lost";
            }
        }

        return properties;
    }
}
