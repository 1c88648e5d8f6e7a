using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>Raised when the remote configuration was passed to the player's experiments.</summary>
public sealed partial class RemoteConfigUpdatedViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.RemoteConfigUpdated;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { RemoteConfigUpdated = new() });
}
