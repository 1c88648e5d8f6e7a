using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>The part of the player's record that notifies listeners of changes made by commands. None of this is saved or copied.</summary>
public sealed partial class Player
{
    private readonly EventListeners<ModelEventTypeOneofCase, ModelEvent> _eventListeners = new();
    private readonly List<ModelEvent> _eventQueue = [];

    public void Subscribe(ModelEventTypeOneofCase type, Action<ModelEvent> callback) => _eventListeners.Subscribe(type, callback);

    public void Unsubscribe(ModelEventTypeOneofCase type, Action<ModelEvent> callback) => _eventListeners.Unsubscribe(type, callback);

    public void Subscribe(ModelEventTypeOneofCase type, string subjectId, Action<ModelEvent> callback) =>
        _eventListeners.Subscribe(type, subjectId, callback);

    public void Unsubscribe(ModelEventTypeOneofCase type, string subjectId, Action<ModelEvent> callback) =>
        _eventListeners.Unsubscribe(type, subjectId, callback);

    /// <summary>Adds an event to the running command. Its listeners are called after the whole batch has run.</summary>
    public void RaiseEvent(ModelEvent evt) => _eventQueue.Add(evt);

    /// <summary>Discards events that were raised while no command was running.</summary>
    public void OnPreCommandExecute() => _eventQueue.Clear();

    /// <summary>Moves the events of the command that has just run to its result.</summary>
    public void OnPostCommandExecute(PlayerCommand command, PlayerCommandResult result, PlayerCommandBatch batch)
    {
        foreach (var evt in _eventQueue)
        {
            evt.RaisedByCommand = command.Header.CommandId;
            result.ModelEvents.Add(evt);
        }

        _eventQueue.Clear();
    }

    /// <summary>Delivers each event to its listeners, in order.</summary>
    public void RaiseEventsNow(IEnumerable<ModelEvent> modelEventsToRaise)
    {
        foreach (var evt in modelEventsToRaise)
        {
            _eventListeners.Deliver(evt.ModelEventTypeCase, evt.Subject, evt);
        }
    }

    /// <summary>Clears pending events and the listeners by type when this record becomes the active one.</summary>
    private void InitEvents()
    {
        _eventListeners.ForgetCases();
        _eventQueue.Clear();
    }
}
