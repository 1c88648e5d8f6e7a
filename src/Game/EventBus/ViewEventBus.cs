using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Notifies listeners of what the player does or sees in the user interface.</summary>
public sealed class ViewEventBus
{
    private readonly EventListeners<ViewEventTypeOneofCase, ViewEvent> _listeners = new();

    /// <summary>Raised for every event, before the listeners of its type are called.</summary>
    public event Action<ViewEvent>? OnAnyEvent;

    public void Subscribe(ViewEventTypeOneofCase type, Action<ViewEvent> callback) => _listeners.Subscribe(type, callback);

    public void Unsubscribe(ViewEventTypeOneofCase type, Action<ViewEvent> callback) => _listeners.Unsubscribe(type, callback);

    public void Subscribe(ViewEventTypeOneofCase type, string subjectId, Action<ViewEvent> callback) =>
        _listeners.Subscribe(type, subjectId, callback);

    public void Unsubscribe(ViewEventTypeOneofCase type, string subjectId, Action<ViewEvent> callback) =>
        _listeners.Unsubscribe(type, subjectId, callback);

    /// <summary>Delivers an event at once, or after the current frame has been drawn.</summary>
    public void RaiseEvent(ViewEvent evt, bool delay = false)
    {
        if (delay)
        {
            BeginDelayRaiseEvent(evt).WrapErrors();
            return;
        }

        EventListeners<ViewEventTypeOneofCase, ViewEvent>.Tell(OnAnyEvent, evt);
        _listeners.Deliver(evt.ViewEventTypeCase, evt.Subject, evt);
    }

    public async Task BeginDelayRaiseEvent(ViewEvent evt)
    {
        await GameApp.Current.Waits.EndOfFrame();
        RaiseEvent(evt);
    }
}
