namespace Studio.Game;

/// <summary>An event of the social service, with its start and end.</summary>
public sealed class EventInstance : TimedInstance
{
    private static readonly Logger _log = Logger.For<EventInstance>();

    private readonly EventManager _manager;
    private readonly TimeSpan _timeToCount;
    private Task<EventReply>? _registration;

    private EventInstance(Dictionary<string, object?> raw, ITimeProvider time, EventManager manager, EventConfiguration configuration)
        : base(raw, time)
    {
        _manager = manager;
        Configuration = configuration;
        _timeToCount = TimeSpan.FromSeconds(Math.Max(0, raw.SafeGetLong("ClaimableOn") - raw.SafeGetLong("EndsOn")));
    }

    public EventConfiguration Configuration { get; }

    /// <summary>Whether the player has entered the event.</summary>
    public bool IsRegistered => State is not null;

    /// <summary>True if the event has ended and all points are counted.</summary>
    public bool IsClaimable => TimeRemainingToEnd + _timeToCount <= TimeSpan.Zero;

    /// <summary>The player's state in the event. Null if they haven't entered it.</summary>
    public EventState? State => _manager.Me?.GetEventState(UniqueId);

    /// <summary>The event's leaderboard, or null if it hasn't been loaded.</summary>
    public EventLeaderboard? Leaderboard => _manager.GetLeaderboard(UniqueId);

    /// <summary>The event's leaderboard of teams, or null if it hasn't been loaded.</summary>
    public EventLeaderboard? TeamLeaderboard => _manager.GetTeamLeaderboard(UniqueId);

    /// <summary>Returns null and logs the reason if the event isn't supported.</summary>
    public static EventInstance? Parse(Dictionary<string, object?> raw, EventManager manager, ITimeProvider time)
    {
        if (FindFault(raw) is { } fault)
        {
            _log.Error(fault);
            return null;
        }

        string name = $"{raw.SafeGetLong("UniqueId")} - {raw.SafeGetString("TemplateName")}";
        return EventConfiguration.Parse(raw.SafeGetDict("Configuration")!, name) is { } configuration ? new(raw, time, manager, configuration) : null;
    }

    /// <summary>Enters the player into the event. Concurrent calls share the same request.</summary>
    public Task<EventReply> BeginRegister() => _registration is { IsCompleted: false } ? _registration : _registration = _manager.Register(UniqueId);

    /// <summary>Adds points to the player's score. The service counts each receipt only once, so the call can be repeated.</summary>
    public Task<EventReply> UpdateScore(int amount, string receipt) => _manager.UpdateScore(this, amount, receipt);
}
