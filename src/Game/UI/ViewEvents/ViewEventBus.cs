using Case = Studio.Game.ViewEvent.ViewEventTypeOneofCase;

namespace Studio.Game;

/// <summary>Carries what the player did or saw on the screen to whoever waits for it.</summary>
public sealed class ViewEventBus
{
    private readonly Dictionary<Case, Action<ViewEvent>?> _eventSubscriptions = [];
    private readonly Dictionary<(Case Type, string SubjectId), Action<ViewEvent>?> _eventSubjectSubscriptions = [];

    /// <summary>Hears every event, before those who wait for one case.</summary>
    public event Action<ViewEvent>? OnAnyEvent;

    public void Subscribe(Case type, Action<ViewEvent> callback) =>
        _eventSubscriptions[type] = _eventSubscriptions.GetValueOrDefault(type) + callback;

    public void Unsubscribe(Case type, Action<ViewEvent> callback) =>
        _eventSubscriptions[type] = _eventSubscriptions.GetValueOrDefault(type) - callback;

    public void Subscribe(Case type, string subjectId, Action<ViewEvent> callback) =>
        _eventSubjectSubscriptions[(type, subjectId)] = _eventSubjectSubscriptions.GetValueOrDefault((type, subjectId)) + callback;

    public void Unsubscribe(Case type, string subjectId, Action<ViewEvent> callback) =>
        _eventSubjectSubscriptions[(type, subjectId)] = _eventSubjectSubscriptions.GetValueOrDefault((type, subjectId)) - callback;

    /// <summary>Delivers the event now, or after the current frame has been drawn.</summary>
    public void RaiseEvent(ViewEvent evt, bool delay = false)
    {
        if (delay)
        {
            BeginDelayRaiseEvent(evt).WrapErrors();
            return;
        }

        OnAnyEvent?.Invoke(evt);
        _eventSubscriptions.GetValueOrDefault(evt.ViewEventTypeCase)?.Invoke(evt);
        if (evt.Subject.Length > 0)
        {
            _eventSubjectSubscriptions.GetValueOrDefault((evt.ViewEventTypeCase, evt.Subject))?.Invoke(evt);
        }
    }

    public async Task BeginDelayRaiseEvent(ViewEvent evt)
    {
        await GameApp.Current.Waits.EndOfFrame();
        RaiseEvent(evt);
    }
}
