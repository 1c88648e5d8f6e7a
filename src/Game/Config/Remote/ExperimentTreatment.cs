/*
 * Turns the raw JSON map of one experiment variant into an immutable record of its number, weight
 * and setting overrides. Parse checks everything before it creates the record, so a single bad
 * change rejects the whole treatment instead of applying it in part. Each rejection goes through
 * Refuse, which logs the reason and returns null, so callers must handle null.
 */
namespace Studio.Game;

/// <summary>One variant of an experiment, with the remote settings that it changes.</summary>
public sealed record ExperimentTreatment(int TreatmentNumber, int Weight, IReadOnlyDictionary<string, string> RemoteConfigurationOverrides)
{
    private static readonly Logger _log = Logger.For<ExperimentTreatment>();

    /// <summary>The total weight of this and all earlier treatments of the experiment.</summary>
    public int CumulativeWeight { get; init; }

    /// <summary>Returns null if the treatment is invalid, and logs the reason.</summary>
    public static ExperimentTreatment? Parse(Dictionary<string, object?> raw, int number)
    {
        int weight = raw.SafeGetInt("Weight");
        // Zero is accepted; only negative weights are refused.
        if (weight < 0)
        {
            return Refuse("Failed to parse experiment treatment - negative weight");
        }

        if (raw.SafeGetList("RemoteConfigChanges") is not { Count: > 0 } changes)
        {
            return Refuse("Failed to parse experiment treatment - config changes was null or empty");
        }

        var overrides = new Dictionary<string, string>();
        foreach (object? change in changes)
        {
            if (change is not Dictionary<string, object?> map)
            {
                return Refuse("Failed to parse experiment treatment, remote config change was not a dictionary");
            }

            if (map.SafeGetString("RemoteConfigKey") is not { Length: > 0 } key)
            {
                return Refuse("Failed to parse experiment treatment, remote key was empty ");
            }

            if (map.SafeGetString("NewValue") is not { Length: > 0 } value)
            {
                return Refuse($"Failed to parse experiment treatment, override value was empty {key}");
            }

            // If a key occurs twice, the later value wins.
            overrides[key] = value;
        }

        return new ExperimentTreatment(number, weight, overrides);
    }

    private static ExperimentTreatment? Refuse(string reason)
    {
        _log.Error(reason);
        return null;
    }
}
