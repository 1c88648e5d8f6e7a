namespace Studio.Game;

/// <summary>All prizes of an event or a league.</summary>
public sealed class EventRewardStructure
{
    private static readonly Logger _log = Logger.For<EventRewardStructure>();

    public List<EventRewardTier> PrizeTiers { get; } = [];

    /// <summary>Returns null if one of the prizes is invalid.</summary>
    public static EventRewardStructure? Parse(Dictionary<string, object?> raw)
    {
        var structure = new EventRewardStructure();
        foreach (object? tier in raw.SafeGetList("Tiers") ?? [])
        {
            if ((tier as Dictionary<string, object?>) is not { } rawTier || EventRewardTier.Parse(structure.PrizeTiers.Count, rawTier) is not { } prize)
            {
                _log.Error(tier is Dictionary<string, object?> ? "Failed to parse reward tier" : "Non object in tiers");
                return null;
            }

            structure.PrizeTiers.Add(prize);
        }

        return structure;
    }

    /// <summary>Returns the prize for a place, from 0, or null if there is none.</summary>
    public EventRewardTier? GetRewardForPosition(int position) =>
        PrizeTiers.Find(tier => tier.StartThreshold <= position && position <= tier.EndThreshold);

    public Dictionary<string, object?> ToJsonDictionary() => new() { ["Tiers"] = PrizeTiers.Select(tier => tier.ToJsonDictionary()).ToList<object?>() };
}
