namespace Studio.Game;

/// <summary>The player's state in an event.</summary>
/// <param name="EventId">The event's id.</param>
/// <param name="Scores">The player's scores by name.</param>
/// <param name="RegisteredOn">When the player entered the event, in Unix seconds. -1 if unknown.</param>
/// <param name="HighestThresholdClaimed">
/// The last prize for reaching a number of points that was claimed from the service, from 1. 0 if there was none.
/// </param>
public sealed record EventState(long EventId, Dictionary<string, int> Scores, long RegisteredOn, int HighestThresholdClaimed)
{
    /// <summary>Returns null if the event's id is missing.</summary>
    public static EventState? Parse(Dictionary<string, object?> raw) => raw.SafeGetLong("EventId", -1) is >= 1 and var id
        ? new(
            id,
            (raw.SafeGetDict("Scores") ?? []).Where(score => score.Value is long or int).ToDictionary(score => score.Key, score => unchecked((int)Convert.ToInt64(score.Value, null))),
            raw.SafeGetLong("RegisteredOn", -1),
            raw.SafeGetInt("HighestThresholdClaimed"))
        : null;
}
