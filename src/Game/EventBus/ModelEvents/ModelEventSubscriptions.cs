/*
 * Lets callers name an event class instead of an enum value: each method passes the class's static
 * Case to the player's own subscription methods. Overloads with a subject id exist only for
 * classes that implement ISubjectModelEvent.
 */
namespace Studio.Game;

/// <summary>Adds static Subscribe and Unsubscribe methods to every model event.</summary>
public static class ModelEventSubscriptions
{
    extension<T>(T)
        where T : IModelEvent
    {
        public static void Subscribe(Player player, Action<ModelEvent> callback) => player.Subscribe(T.Case, callback);

        // The callback must equal the subscribed one; a newly written lambda removes nothing.
        public static void Unsubscribe(Player player, Action<ModelEvent> callback) => player.Unsubscribe(T.Case, callback);
    }

    extension<T>(T)
        where T : ISubjectModelEvent
    {
        public static void Subscribe(Player player, string subjectId, Action<ModelEvent> callback) =>
            player.Subscribe(T.Case, subjectId, callback);

        public static void Unsubscribe(Player player, string subjectId, Action<ModelEvent> callback) =>
            player.Unsubscribe(T.Case, subjectId, callback);
    }
}
