/*
 * Builds a campaign from raw data, all or nothing. Parse checks the raw fields, creates the
 * instance, lets BaseLiveOpsEffect parse each effect, and notifies the effects at the end.
 */
namespace Studio.Game;

/// <summary>A campaign, with its start, end and effects.</summary>
public sealed class LiveOpsInstance : TimedInstance
{
    private static readonly Logger _log = Logger.For<LiveOpsInstance>();

    /// <summary>
    /// Private, so that instances come only from Parse, which checks the raw data before the base
    /// class gets it.
    /// </summary>
    private LiveOpsInstance(Dictionary<string, object?> raw, ITimeProvider time)
        : base(raw, time)
    {
    }

    public List<BaseLiveOpsEffect> Effects { get; } = [];

    /// <summary>Returns null if the campaign is incomplete or has an unknown effect, and logs the reason.</summary>
    public static LiveOpsInstance? Parse(Dictionary<string, object?> raw, ITimeProvider time)
    {
        var effects = raw.SafeGetDict("Configuration")?.SafeGetList("Effects");
        // Faults of the common fields are reported before missing effects. An empty effects list
        // is no fault and gives a campaign without effects.
        if ((FindFault(raw) ?? (effects is null ? "Failed to parse live ops event, no effects" : null)) is { } fault)
        {
            _log.Error(fault);
            return null;
        }

        var instance = new LiveOpsInstance(raw, time);
        foreach (object? effect in effects!)
        {
            // One bad entry discards the whole campaign, including effects already added.
            if (effect is not Dictionary<string, object?> rawEffect || BaseLiveOpsEffect.Parse(instance, rawEffect) is not { } parsed)
            {
                _log.Error("Failed to parse live ops event, failed to parse effect");
                return null;
            }

            instance.Effects.Add(parsed);
        }

        // Runs only after the loop, so no effect is notified for a campaign that is then rejected.
        instance.Effects.ForEach(effect => effect.OnParsedSuccessfully());
        return instance;
    }
}
