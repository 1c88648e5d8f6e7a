namespace Studio.Game;

/// <summary>One event that the social service runs for a while.</summary>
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

    /// <summary>The player is in it.</summary>
    public bool IsRegistered => State is not null;

    /// <summary>The event has ended, and all points have been counted.</summary>
    public bool IsClaimable => TimeRemainingToEnd + _timeToCount <= TimeSpan.Zero;

    /// <summary>What the player has done in it; null before that.</summary>
    public EventState? State => _manager.Me?.GetEventState(UniqueId);

    /// <summary>The event's table; null while it was not asked for.</summary>
    public EventLeaderboard? Leaderboard => _manager.GetLeaderboard(UniqueId);

    /// <summary>The same for teams.</summary>
    public EventLeaderboard? TeamLeaderboard => _manager.GetTeamLeaderboard(UniqueId);

    /// <summary>Gives null, and says why, for an event that this game doesn't understand.</summary>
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

    /// <summary>Enters the player. Who asks meanwhile waits for the same answer.</summary>
    public Task<EventReply> BeginRegister() => _registration is { IsCompleted: false } ? _registration : _registration = _manager.Register(UniqueId);

    /// <summary>Adds to the player's points. The service counts them once for each receipt, however often it is asked.</summary>
    public Task<EventReply> UpdateScore(int amount, string receipt) => _manager.UpdateScore(this, amount, receipt);
}
