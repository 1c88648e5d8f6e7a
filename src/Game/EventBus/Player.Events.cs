using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>The player's record tells whoever listens what commands changed in it. None of this is saved or copied.</summary>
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

    /// <summary>Adds an event to those of the running command. It is told after the whole batch has run.</summary>
    public void RaiseEvent(ModelEvent evt) => _eventQueue.Add(evt);

    /// <summary>Drops what was raised while no command ran.</summary>
    public void OnPreCommandExecute() => _eventQueue.Clear();

    /// <summary>Moves the events of the command that just ran into its result.</summary>
    public void OnPostCommandExecute(PlayerCommand command, PlayerCommandResult result, PlayerCommandBatch batch)
    {
        foreach (var evt in _eventQueue)
        {
            evt.RaisedByCommand = command.Header.CommandId;
            result.ModelEvents.Add(evt);
        }

        _eventQueue.Clear();
    }

    /// <summary>Tells each event to its listeners, in order.</summary>
    public void RaiseEventsNow(IEnumerable<ModelEvent> modelEventsToRaise)
    {
        foreach (var evt in modelEventsToRaise)
        {
            _eventListeners.Deliver(evt.ModelEventTypeCase, evt.Subject, evt);
        }
    }

    /// <summary>Starts a record that becomes the active one without waiting events or listeners of cases.</summary>
    private void InitEvents()
    {
        _eventListeners.ForgetCases();
        _eventQueue.Clear();
    }
}
