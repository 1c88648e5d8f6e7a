namespace Studio.Game;

/// <summary>An event or campaign of the social service that runs for a limited time.</summary>
public abstract class TimedInstance
{
    private readonly ITimeProvider _time;

    /// <param name="raw">The data from the service. <see cref="FindFault"/> must have accepted it.</param>
    /// <param name="time">The clock that decides when the instance starts and ends.</param>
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

    /// <summary>The name by which features recognize the instance.</summary>
    public string TemplateName { get; }

    public bool HasStarted => StartsOn <= _time.GetGameTime();

    public bool HasEnded => EndsOn <= _time.GetGameTime();

    public TimeSpan TimeRemainingToEnd => EndsOn - _time.GetGameTime();

    public TimeSpan TimeRemainingToStart => StartsOn - _time.GetGameTime();

    /// <summary>Returns an error message if something is missing, otherwise null.</summary>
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
