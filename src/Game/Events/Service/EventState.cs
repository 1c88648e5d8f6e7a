namespace Studio.Game;

/// <summary>What the player has done in one event.</summary>
/// <param name="EventId">Which one.</param>
/// <param name="Scores">The points by their names.</param>
/// <param name="RegisteredOn">Since when the player is in it, in Unix seconds; -1 when the service doesn't tell.</param>
/// <param name="HighestThresholdClaimed">The last prize on the way that the service has noted, counted from 1; 0 for none.</param>
public sealed record EventState(long EventId, Dictionary<string, int> Scores, long RegisteredOn, int HighestThresholdClaimed)
{
    /// <summary>Gives null for a state that belongs to no event.</summary>
    public static EventState? Parse(Dictionary<string, object?> raw) => raw.SafeGetLong("EventId", -1) is >= 1 and var id
        ? new(
            id,
            (raw.SafeGetDict("Scores") ?? []).Where(score => score.Value is long or int).ToDictionary(score => score.Key, score => unchecked((int)Convert.ToInt64(score.Value, null))),
            raw.SafeGetLong("RegisteredOn", -1),
            raw.SafeGetInt("HighestThresholdClaimed"))
        : null;
}
