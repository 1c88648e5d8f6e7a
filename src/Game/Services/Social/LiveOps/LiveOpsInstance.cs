/*
 * Turns a campaign's raw data into an object that answers time questions against the given clock.
 * Parse checks the fields, builds the instance and then parses its effects, which receive the
 * instance. LiveOpsManager stores the result and filters by HasStarted and HasEnded.
 */
namespace Studio.Game;

/// <summary>A campaign with its time and what it changes.</summary>
public sealed class LiveOpsInstance
{
    private static readonly Logger _log = Logger.For<LiveOpsInstance>();

    private readonly ITimeProvider _time;

    private LiveOpsInstance(ITimeProvider time) => _time = time;

    public long UniqueId { get; private init; }

    public DateTime StartsOn { get; private init; }

    public DateTime EndsOn { get; private init; }

    public string TemplateName { get; private init; } = "";

    public List<BaseLiveOpsEffect> Effects { get; } = [];

    /// <summary>
    /// The start is inclusive and the end exclusive: at exactly EndsOn the campaign has ended.
    /// </summary>
    public bool HasStarted => StartsOn <= _time.GetGameTime();

    public bool HasEnded => EndsOn <= _time.GetGameTime();

    /// <summary>
    /// Zero or negative once the campaign has ended.
    /// </summary>
    public TimeSpan TimeRemainingToEnd => EndsOn - _time.GetGameTime();

    public TimeSpan TimeRemainingToStart => StartsOn - _time.GetGameTime();

    /// <summary>Gives null, and says why, for a campaign that lacks something or does what this game doesn't know.</summary>
    public static LiveOpsInstance? Parse(Dictionary<string, object?> raw, ITimeProvider time)
    {
        // The default of -1 marks a missing number, so 0 remains a valid id or time.
        long id = raw.SafeGetLong("UniqueId", -1);
        long start = raw.SafeGetLong("StartsOn", -1);
        long end = raw.SafeGetLong("EndsOn", -1);
        string name = raw.SafeGetString("TemplateName");
        var configuration = raw.SafeGetDict("Configuration");
        var effects = configuration?.SafeGetList("Effects");
        // Only the first fault in this order is reported, so the later messages can rely on the id
        // and name.
        string? fault = id < 0 ? "No unique id for event"
            : start < 0 ? "No start time for event"
            : end < 0 ? "No end time for event"
            : name.Length == 0 ? $"No template name for event id {id}"
            : configuration is null ? $"Couldn't find configuration for event {name} {id}"
            : effects is null ? "Failed to parse live ops event, no effects"
            : null;
        if (fault is not null)
        {
            _log.Error(fault);
            return null;
        }

        // Times are Unix seconds: 86400 becomes midnight UTC on 2 January 1970. The fields must be
        // set before the effects are parsed, because an effect such as MOTDLiveOpsEffect reads the
        // id and both dates.
        var instance = new LiveOpsInstance(time)
        {
            UniqueId = id,
            StartsOn = DateTime.UnixEpoch.AddSeconds(start),
            EndsOn = DateTime.UnixEpoch.AddSeconds(end),
            TemplateName = name,
        };
        foreach (object? effect in effects!)
        {
            // One unreadable effect rejects the whole campaign, so it never runs with only part of
            // its effects. An empty list passes.
            if (effect is not Dictionary<string, object?> rawEffect || BaseLiveOpsEffect.Parse(instance, rawEffect) is not { } parsed)
            {
                _log.Error("Failed to parse live ops event, failed to parse effect");
                return null;
            }

            instance.Effects.Add(parsed);
        }

        return instance;
    }
}
