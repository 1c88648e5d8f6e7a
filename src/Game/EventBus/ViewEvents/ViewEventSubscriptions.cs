namespace Studio.Game;

/// <summary>Adds static Subscribe and Unsubscribe methods to every view event.</summary>
public static class ViewEventSubscriptions
{
    extension<T>(T)
        where T : IViewEvent
    {
        public static void Subscribe(Action<ViewEvent> callback) => ServiceLocator.ViewEvents.Subscribe(T.Case, callback);

        /// <summary>Ends a subscription. Does nothing if there is no game, for example while a layout is previewed.</summary>
        public static void Unsubscribe(Action<ViewEvent> callback)
        {
            if (GameApp.CurrentOrNull is not null)
            {
                ServiceLocator.ViewEvents.Unsubscribe(T.Case, callback);
            }
        }
    }
}
