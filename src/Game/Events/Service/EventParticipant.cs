namespace Studio.Game;

/// <summary>The player in the events.</summary>
public sealed class EventParticipant
{
    private static readonly Logger _log = Logger.For<EventParticipant>();

    /// <summary>The service knows that the player takes part in events.</summary>
    public bool HasRegistered { get; set; }

    /// <summary>The number that the player has among those who play events.</summary>
    public long ParticipantId { get; private init; }

    public long PlayerId { get; private init; }

    /// <summary>The events that the player is or was in, by their ids.</summary>
    public Dictionary<long, EventState> ActiveEventState { get; } = [];

    /// <summary>Gives null, and says why, for somebody who can't be read.</summary>
    public static EventParticipant? Parse(Dictionary<string, object?> raw)
    {
        var me = new EventParticipant
        {
            HasRegistered = raw.SafeGetBool("Registered"),
            ParticipantId = raw.SafeGetLong("ParticipantId", -1),
            PlayerId = raw.SafeGetLong("PlayerId", -1),
        };
        if (me.PlayerId < 0 || me.ParticipantId < 0)
        {
            _log.Error("Failed to parse event participant - player id or participant id was invalid");
            return null;
        }

        foreach (var rawState in (raw.SafeGetList("ActiveEventState") ?? []).OfType<Dictionary<string, object?>>())
        {
            if (EventState.Parse(rawState) is { } state)
            {
                me.ActiveEventState[state.EventId] = state;
            }
            else
            {
                _log.Error("Failed to parse event state");
            }
        }

        return me;
    }

    /// <summary>
    /// Several events may be entered at once, and the answers come in any order: an older one knows less of the others, and none of those that ended
    /// long ago. Points only grow, and nobody leaves an event.
    /// </summary>
    /// <param name="known">What the game knew.</param>
    internal void KeepNewer(IEnumerable<EventState> known)
    {
        foreach (var state in known.Where(state => GetEventState(state.EventId) is not { } told || told.Scores.Values.Sum() < state.Scores.Values.Sum()))
        {
            ActiveEventState[state.EventId] = state;
        }
    }

    public EventState? GetEventState(long eventId) => ActiveEventState.GetValueOrDefault(eventId);
}
