using static Studio.Game.ViewEvent;

namespace Studio.Game;

/// <summary>The remote configuration has reached the player's experiments.</summary>
public sealed partial class RemoteConfigUpdatedViewEvent : IViewEvent
{
    public static ViewEventTypeOneofCase Case => ViewEventTypeOneofCase.RemoteConfigUpdated;

    public static void Raise() => ServiceLocator.ViewEvents.RaiseEvent(new ViewEvent { RemoteConfigUpdated = new() });
}
