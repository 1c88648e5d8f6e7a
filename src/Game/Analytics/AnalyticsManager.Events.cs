/*
 * Builds the properties of a timed event, leaving out the reward tier if there is no state and the
 * position if the player has no leaderboard entry.
 */
namespace Studio.Game;

public sealed partial class AnalyticsManager
{
    /// <summary>Returns the properties that identify an event of the services, and the player's progress in it.</summary>
    public Dictionary<StatsProp, object?> GetEventProperties(EventInstance timed)
    {
        var (scoring, scoreName) = (timed.Configuration.Scoring, timed.Configuration.PrimaryScoreName);
        // Falls back to 0 without a state or a score of this name. A leaderboard entry replaces it
        // below: 40 here and 55 there reports 55.
        int points = timed.State?.Scores.GetValueOrDefault(scoreName) ?? 0;
        var properties = new Dictionary<StatsProp, object?>
        {
            [StatsProp.id] = timed.UniqueId,
            [StatsProp.event_template] = timed.TemplateName,
            [StatsProp.event_type] = scoreName.Length > 0 ? scoreName : scoring.Actions.FirstOrDefault()?.ActionType.ToString(),
        };
        if (timed.State is { } state)
        {
            properties[StatsProp.reward_tier] = state.HighestThresholdClaimed;
        }

        if (timed.Leaderboard?.Me is { } me)
        {
            properties[StatsProp.position] = me.Rank;
            points = me.Score;
        }

        properties[StatsProp.points] = points;
        return properties;
    }
}
