namespace Studio.Game;

/// <summary>Gives every view event its static Subscribe and Unsubscribe.</summary>
public static class ViewEventSubscriptions
{
    extension<T>(T)
        where T : IViewEvent
    {
        public static void Subscribe(Action<ViewEvent> callback) => ServiceLocator.ViewEvents.Subscribe(T.Case, callback);

        /// <summary>Ends a subscription. Does nothing for layouts that are shown without a game, and never subscribed.</summary>
        public static void Unsubscribe(Action<ViewEvent> callback)
        {
            if (GameApp.CurrentOrNull is not null)
            {
                ServiceLocator.ViewEvents.Unsubscribe(T.Case, callback);
            }
        }
    }
}
