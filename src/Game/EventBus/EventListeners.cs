namespace Studio.Game;

/// <summary>The listeners to events, by event type, or by type and subject.</summary>
/// <typeparam name="TCase">The enum with the event types, which is the one-of case of the event message.</typeparam>
/// <typeparam name="TEvent">The event message.</typeparam>
public sealed class EventListeners<TCase, TEvent>
    where TCase : struct, Enum
{
    private static readonly Logger _log = Logger.For("Studio.Game.EventListeners");

    // Delegates are immutable, so listeners can subscribe and unsubscribe while an event is being delivered.
    private readonly Dictionary<TCase, Action<TEvent>?> _byCase = [];
    private readonly Dictionary<(TCase, string), Action<TEvent>?> _bySubject = [];

    public void Subscribe(TCase type, Action<TEvent> callback) => _byCase[type] = _byCase.GetValueOrDefault(type) + callback;

    /// <summary>Removes the latest subscription of an equal callback, if there is one.</summary>
    public void Unsubscribe(TCase type, Action<TEvent> callback)
    {
        if (_byCase.TryGetValue(type, out var callbacks))
        {
            _byCase[type] = callbacks - callback;
        }
    }

    public void Subscribe(TCase type, string subjectId, Action<TEvent> callback) =>
        _bySubject[(type, subjectId)] = _bySubject.GetValueOrDefault((type, subjectId)) + callback;

    /// <inheritdoc cref="Unsubscribe(TCase, Action{TEvent})"/>
    public void Unsubscribe(TCase type, string subjectId, Action<TEvent> callback)
    {
        if (_bySubject.TryGetValue((type, subjectId), out var callbacks))
        {
            _bySubject[(type, subjectId)] = callbacks - callback;
        }
    }

    /// <summary>Calls the listeners of the type, then those of the subject, unless it is empty.</summary>
    public void Deliver(TCase type, string subject, TEvent evt)
    {
        Tell(_byCase.GetValueOrDefault(type), evt);
        if (subject.Length > 0)
        {
            Tell(_bySubject.GetValueOrDefault((type, subject)), evt);
        }
    }

    /// <summary>Calls each listener. Exceptions are logged, so that they affect neither the sender nor the other listeners.</summary>
    public static void Tell(Action<TEvent>? listeners, TEvent evt)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(evt);
            }
            catch (Exception e)
            {
                _log.Error($"A listener failed on {evt}: {e}");
            }
        }
    }

    /// <summary>Removes the listeners by type. Those by subject stay.</summary>
    public void ForgetCases() => _byCase.Clear();
}
