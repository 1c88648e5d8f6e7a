namespace Studio.Game;

/// <summary>Something that the social service runs for a while.</summary>
public abstract class TimedInstance
{
    private readonly ITimeProvider _time;

    /// <param name="raw">What the service tells, in which <see cref="FindFault"/> finds none.</param>
    /// <param name="time">It begins and ends by it.</param>
    protected TimedInstance(Dictionary<string, object?> raw, ITimeProvider time)
    {
        _time = time;
        UniqueId = raw.SafeGetLong("UniqueId");
        StartsOn = DateTime.UnixEpoch.AddSeconds(raw.SafeGetLong("StartsOn"));
        EndsOn = DateTime.UnixEpoch.AddSeconds(raw.SafeGetLong("EndsOn"));
        TemplateName = raw.SafeGetString("TemplateName");
    }

    public long UniqueId { get; }

    public DateTime StartsOn { get; }

    public DateTime EndsOn { get; }

    /// <summary>Features know it by that.</summary>
    public string TemplateName { get; }

    public bool HasStarted => StartsOn <= _time.GetGameTime();

    public bool HasEnded => EndsOn <= _time.GetGameTime();

    public TimeSpan TimeRemainingToEnd => EndsOn - _time.GetGameTime();

    public TimeSpan TimeRemainingToStart => StartsOn - _time.GetGameTime();

    /// <summary>Says what is missing; null when all is there.</summary>
    protected static string? FindFault(Dictionary<string, object?> raw)
    {
        long id = raw.SafeGetLong("UniqueId", -1);
        string name = raw.SafeGetString("TemplateName");
        return id < 0 ? "No unique id for event"
            : raw.SafeGetLong("StartsOn", -1) < 0 ? "No start time for event"
            : raw.SafeGetLong("EndsOn", -1) < 0 ? "No end time for event"
            : name.Length == 0 ? $"No template name for event id {id}"
            : raw.SafeGetDict("Configuration") is null ? $"Couldn't find configuration for event {name} {id}"
            : null;
    }
}
