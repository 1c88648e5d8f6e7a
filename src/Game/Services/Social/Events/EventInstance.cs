namespace Studio.Game;

/// <summary>One event that the social service runs for a while.</summary>
public sealed class EventInstance
{
    private static readonly Logger _log = Logger.For<EventInstance>();

    private readonly EventManager _manager;
    private Task<EventReply>? _registration;

    private EventInstance(EventManager manager, EventConfiguration configuration)
    {
        _manager = manager;
        Configuration = configuration;
    }

    public long UniqueId { get; private init; }

    public DateTime StartsOn { get; private init; }

    public DateTime EndsOn { get; private init; }

    /// <summary>Features know their events by it.</summary>
    public string TemplateName { get; private init; } = "";

    public EventConfiguration Configuration { get; }

    public bool HasStarted => StartsOn <= _manager.Now;

    public bool HasEnded => EndsOn <= _manager.Now;

    public TimeSpan TimeRemainingToEnd => EndsOn - _manager.Now;

    public TimeSpan TimeRemainingToStart => StartsOn - _manager.Now;

    /// <summary>The player is in it.</summary>
    public bool IsRegistered => State is not null;

    /// <summary>What the player has done in it; null before that.</summary>
    public EventState? State => _manager.Me?.GetEventState(UniqueId);

    /// <summary>Who stands where, as far as it was asked for.</summary>
    public EventLeaderboard? Leaderboard => _manager.GetLeaderboard(UniqueId);

    /// <summary>The same for teams.</summary>
    public EventLeaderboard? TeamLeaderboard => _manager.GetTeamLeaderboard(UniqueId);

    /// <summary>Gives null, and says why, for an event that this game doesn't understand.</summary>
    public static EventInstance? Parse(Dictionary<string, object?> raw, EventManager manager)
    {
        long id = raw.SafeGetLong("UniqueId", -1);
        long start = raw.SafeGetLong("StartsOn", -1);
        long end = raw.SafeGetLong("EndsOn", -1);
        string name = raw.SafeGetString("TemplateName");
        var rawConfiguration = raw.SafeGetDict("Configuration");
        string? fault = id < 0 ? "No unique id for event"
            : start < 0 ? "No start time for event"
            : end < 0 ? "No end time for event"
            : name.Length == 0 ? $"No template name for event id {id}"
            : rawConfiguration is null ? $"Couldn't find configuration for event {name} {id}"
            : null;
        if (fault is not null)
        {
            _log.Error(fault);
            return null;
        }

        return EventConfiguration.Parse(rawConfiguration!, $"{id} - {name}") is not { } configuration
            ? null
            : new(manager, configuration)
            {
                UniqueId = id,
                StartsOn = DateTime.UnixEpoch.AddSeconds(start),
                EndsOn = DateTime.UnixEpoch.AddSeconds(end),
                TemplateName = name,
            };
    }

    /// <summary>Enters the player. Who asks meanwhile waits for the same answer.</summary>
    public Task<EventReply> BeginRegister() => _registration is { IsCompleted: false } ? _registration : _registration = _manager.Register(UniqueId);

    /// <summary>Adds to the player's points. The service counts them once for each receipt, however often it is asked.</summary>
    public Task<EventReply> UpdateScore(int amount, string receipt) => _manager.UpdateScore(this, amount, receipt);
}
