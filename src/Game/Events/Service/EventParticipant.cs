namespace Studio.Game;

/// <summary>The player as a participant in events.</summary>
public sealed class EventParticipant
{
    private static readonly Logger _log = Logger.For<EventParticipant>();

    /// <summary>Whether the player is registered for events.</summary>
    public bool HasRegistered { get; set; }

    /// <summary>The player's id among the participants.</summary>
    public long ParticipantId { get; private init; }

    public long PlayerId { get; private init; }

    /// <summary>The states of all events that the player has entered, by event id.</summary>
    public Dictionary<long, EventState> ActiveEventState { get; } = [];

    /// <summary>Returns null and logs the reason if the data is invalid.</summary>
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
    /// Keeps known states that are newer than the ones in this answer. Several events can be entered at once, and the answers can arrive in any
    /// order. Older ones contain less of the other events, and events that ended long ago are missing. Since points only increase and nobody leaves
    /// an event, the higher score is always the newer one.
    /// </summary>
    /// <param name="known">The states that the game knew before this answer.</param>
    internal void KeepNewer(IEnumerable<EventState> known)
    {
        foreach (var state in known.Where(state => GetEventState(state.EventId) is not { } told || told.Scores.Values.Sum() < state.Scores.Values.Sum()))
        {
            ActiveEventState[state.EventId] = state;
        }
    }

    public EventState? GetEventState(long eventId) => ActiveEventState.GetValueOrDefault(eventId);
}
