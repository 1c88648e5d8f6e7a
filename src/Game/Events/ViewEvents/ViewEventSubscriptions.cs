namespace Studio.Game;

/// <summary>Gives every view event its static Subscribe and Unsubscribe.</summary>
public static class ViewEventSubscriptions
{
    extension<T>(T)
        where T : IViewEvent
    {
        public static void Subscribe(Action<ViewEvent> callback) => ServiceLocator.ViewEvents.Subscribe(T.Case, callback);

        public static void Unsubscribe(Action<ViewEvent> callback) => ServiceLocator.ViewEvents.Unsubscribe(T.Case, callback);
    }
}
